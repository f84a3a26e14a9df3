/*
 * Tests that item glows fade smoothly through the shader's intensity value and end together with
 * whatever they belong to. A glow is recognised as a child of the item's graphic whose
 * SpriteMeshRenderer has an OverrideMaterial, so a cleared OverrideMaterial is taken as the end of
 * the glow. Both tests set glows through the session's ItemGlowManager and let time pass with
 * m_board.Step.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class ItemGlowTests : IDisposable
{
    private static readonly int s_intensity = ShaderProperty.Id("_GlowIntensity");

    private readonly TestBoard m_board = TestBoard.From("gy*b");

    private ItemGlowManager Glows => m_board.Session.GetSystem<ItemGlowManager>()!;

    public void Dispose() => m_board.Dispose();

    [Fact]
    public void Glows_fade_from_what_is_seen()
    {
        GraphicHandle graphic = GraphicOf(0);
        Glows.SetGlow(graphic, new Color(1f, 0f, 0f));
        m_board.Step(6);
        SpriteMeshRenderer glow = FindGlow(graphic)!;
        Assert.Equal("board/leaf_green_glow", glow.Sprite!.Name);
        Assert.Equal(new Color(1f, 0f, 0f), glow.Color);
        float half = glow.RenderedMaterial!.GetFloat(s_intensity);
        Assert.InRange(half, 0.3f, 0.7f);

        Glows.RemoveGlow(graphic);
        m_board.Step(6);
        // The fade-out has to start from the intensity reached so far. With half at 0.5 the range
        // is 0.15 to 0.35, so a fade that first jumped to full strength would still be too bright
        // here.
        Assert.InRange(glow.RenderedMaterial!.GetFloat(s_intensity), 0.3f * half, 0.7f * half);
        m_board.Step(10);
        Assert.Null(FindGlow(graphic));
    }

    [Fact]
    public void Glows_end_with_their_item_graphic_or_session()
    {
        // The renderers are kept because a glow can no longer be looked up through its graphic
        // once that graphic is gone.
        SpriteMeshRenderer[] glows = new SpriteMeshRenderer[4];
        for (int x = 0; x < glows.Length; x++)
        {
            Glows.SetGlow(GraphicOf(x), instant: x == 1);
            glows[x] = FindGlow(GraphicOf(x))!;
        }

        m_board.Step();
        m_board.Session.ItemManager.DestroyItem(m_board[0, 0]);
        m_board.Session.GraphicManager.ReleaseGraphic(m_board[1, 0]);
        // Only the destroyed item at 0 and the released graphic at 1 have lost their glows; 2 and
        // 3 keep theirs until the new level replaces the session.
        Assert.Equal([true, true, false, false], glows.Select(static glow => glow.OverrideMaterial is null));
        m_board.Runner.StartLevel(m_board.Session.Level, GameSessionTriggerType.PlayTest);
        m_board.Step(20);
        Assert.All(glows, static glow => Assert.Null(glow.OverrideMaterial));
    }

    private GraphicHandle GraphicOf(int x) => m_board.Session.GraphicManager.GetOwnedHandle(m_board[x, 0]);

    private SpriteMeshRenderer? FindGlow(GraphicHandle graphic) =>
        m_board.Session.GraphicManager.GetTransform(graphic).Children
            .Select(static child => child.SceneObject.GetComponent<SpriteMeshRenderer>())
            .FirstOrDefault(static renderer => renderer?.OverrideMaterial is not null);
}
