/*
 * Moves three sprites along repeating ways to show how they bend and what trails they leave.
 * OnCreated calls Add for each sprite, which makes its node and stores it in m_runners with a
 * function from angle to place. OnUpdate turns the clock's time into that angle and sets the
 * places. Nothing adds up from frame to frame, so a slow frame causes no drift.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Sprites that bend as they move and draw trails behind them.</summary>
internal sealed class TrailsPage : Component
{
    private const float RoundsPerSecond = 0.45f;

    private readonly List<(Transform Place, Func<float, Vector2> Way)> m_runners = [];

    [GalleryPage("trails")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.NightBlue;
        new SceneObject("Trails").AddComponent<TrailsPage>();
    }

    protected override void OnCreated()
    {
        Add("board/drop_blue", "#2fb2ff", turn => new Vector2(3f * MathF.Cos(turn), 5.4f + (1.8f * MathF.Sin(turn))));
        // The height swings twice per round and the side once, which draws a lying figure eight.
        Add("board/heart_red", "#fb3a47", turn => new Vector2(3.4f * MathF.Sin(turn), 0.6f + (1.6f * MathF.Sin(2f * turn))));
        Add("board/star_yellow", "#ffd02b", turn =>
        {
            // Touches 0 three times per round, so the star bounces between y = -6.6 and y = -3. It
            // is 1 at both ends of a round, so the height has no break when x jumps back from 3.4
            // to -3.4.
            float jump = MathF.Abs(MathF.Cos(1.5f * turn));
            return new Vector2(-3.4f + (turn % MathF.Tau / MathF.Tau * 6.8f), -6.6f + (3.6f * jump));
        });
    }

    protected override void OnUpdate()
    {
        // An angle in radians that keeps growing; a full round takes 1 / 0.45, about 2.2 seconds.
        float turn = (float)EngineHost.Current.Clock.Time * RoundsPerSecond * MathF.Tau;
        foreach ((Transform place, Func<float, Vector2> way) in m_runners)
            place.LocalPosition = new Vector3(way(turn), 0f);
    }

    private void Add(string sprite, string color, Func<float, Vector2> way)
    {
        SceneObject node = new(sprite, Transform);
        node.AddComponent<SpriteMeshRenderer>(r => (r.Sprite, r.SortingOrder) = (EngineHost.Current.Assets.Get<Sprite>(sprite), 1));
        node.AddComponent<SquashAndStretch>();
        node.AddComponent<TrailEmitter>(t =>
        {
            t.Material = new Material(Shaders.Trail);
            t.Color = Color.FromHex(color);
            t.Width = 0.6f;
            t.Life = 0.7f;
            t.MinVertexDistance = 0.05f;
            t.WidthOverLength = Curve.Linear((0f, 1f), (1f, 0f));
            t.ColorOverLength = new Gradient([], [(0f, 0.7f), (1f, 0f)]);
        });
        m_runners.Add((node.Transform, way));
    }
}
