/*
 * Builds two gallery pages that lay shader-drawn squares over a board of 9 by 9 cells. Both start
 * a level through StartBoard, add their squares with AddSquare and leave a loop running that
 * nobody awaits. FocusAsync sends the focus to random cells, and OpenAsync clears a mask pixel by
 * pixel. The loops check session.IsCurrent at the start of a pass, so they end once another
 * session, or none, is current.
 */
using System.Numerics;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Shaders that cover a part of the board.</summary>
internal static class MaskPages
{
    private const int Size = 9;

    private static readonly Color[] s_rainbow = [.. ((string[])["#ff4a5a", "#ffd02b", "#3fe0a0", "#7a6bff"]).Select(Color.FromHex)];

    [GalleryPage("rainbow-focus")]
    public static void BuildRainbowFocus()
    {
        GameSession session = StartBoard();
        RainbowFocusController focus = EngineHost.Current.Assets.Get<RainbowFocusController>("look/rainbow_focus");
        focus.Initialize(AddSquare(Shaders.Darkening, reach: 14f, [Color.White]), AddSquare(Shaders.Ring, reach: 12f, s_rainbow));
        focus.SetToIdle();
        FocusAsync(focus, session).Forget();
    }

    /// <summary>A cover with one texel for each slot, which opens slot by slot.</summary>
    [GalleryPage("slot-mask")]
    public static void BuildSlotMask()
    {
        GameSession session = StartBoard();
        Shader shader = new("Slot mask", "uniform sampler2D _MaskTex;\nvoid main() { o_color = texture(_MaskTex, v_uv); }");
        SceneObject cover = AddSquare(shader, Size / 2f, [Color.White]).SceneObject;
        TextureTester tester = cover.AddComponent<TextureTester>(t => t.Color = UiParts.NightBlue.WithAlpha(0.8f));
        OpenAsync(tester, session).Forget();
    }

    private static GameSession StartBoard()
    {
        SessionRunner runner = BoardStage.Build();
        runner.StartLevel(SpecialsPage.MakeLevel("Masks", Size), GameSessionTriggerType.PlayTest);
        return runner.CurrentSession!;
    }

    /// <param name="reach">From the middle of the board, in cells.</param>
    /// <param name="colors">Of the corners, round and round.</param>
    private static MeshRenderer AddSquare(Shader shader, float reach, Color[] colors)
    {
        Mesh mesh = new(shader.Name);
        // With cells centred on whole numbers, the middle of the board is (9 - 1) / 2 = 4. A reach
        // of 4.5 then puts the corners at -0.5 and 8.5, the outer edge of the board. Colours wrap
        // around: one colour serves all four corners, four give one to each.
        foreach ((int index, Vector2 uv) in ((Vector2[])[Vector2.Zero, Vector2.UnitY, Vector2.One, Vector2.UnitX]).Index())
            mesh.Vertices.Add(new Vertex(new Vector3(new Vector2(((Size - 1) / 2f) - reach) + (2f * reach * uv), 0f), colors[index % colors.Length], uv));
        // The two triangles share the diagonal from corner 0 to corner 2, so the corners have to
        // be added in order around the square.
        mesh.Indices.AddRange([0, 1, 2, 0, 2, 3]);
        mesh.MarkChanged();
        return new SceneObject(shader.Name).AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.Material = new Material(shader);
            r.SortingLayer = SortingUtility.BoardUI;
        });
    }

    private static async Promise FocusAsync(RainbowFocusController focus, GameSession session)
    {
        while (session.IsCurrent)
        {
            // The next cell is drawn only after Play has finished, and both coordinates lie
            // between 0 and 8.
            await focus.Prepare(new Vector2(Random.Shared.Next(Size), Random.Shared.Next(Size)));
            await Promise.Wait(1f);
            await focus.Play();
        }
    }

    private static async Promise OpenAsync(TextureTester tester, GameSession session)
    {
        // Counts row by row from 0 to 80 and wraps to 0, where Test is called again before the
        // first pixel is cleared. Slot 10, for example, is pixel (1, 1).
        for (int slot = 0; session.IsCurrent; slot = (slot + 1) % (Size * Size))
        {
            if (slot == 0)
                tester.Test();
            tester.ClearPixel(slot % Size, slot / Size);
            await Promise.Wait(0.1f);
        }
    }
}
