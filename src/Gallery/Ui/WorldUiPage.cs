/*
 * Draws an interface with world sprites and drives all its moving parts from one clock. Build
 * prepares the camera and a canvas and attaches this component to it. OnCreated then hangs images,
 * rings, texts and a fading group on that canvas and keeps those that change in fields. OnUpdate
 * works out how far the current round has come and passes that share to bar, rings, percentage and
 * group.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>An interface that lies in the world: images and rings that fill, texts, and a group that fades.</summary>
internal sealed class WorldUiPage : Component
{
    private const float SecondsPerRound = 3f;

    private readonly List<SpriteImage> m_bars = [];
    private readonly List<CircularProgress> m_rings = [];
    /// <summary>
    /// Assigned in OnCreated, which has to run before the first OnUpdate; the same holds for the
    /// group below.
    /// </summary>
    private SpriteUIText m_percent = null!;
    private AlphaGroup m_group = null!;

    [GalleryPage("world_ui")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.NightBlue;
        ViewCamera.Main.SceneObject.AddComponent<CameraTag>();
        SceneObject canvas = new("Canvas", isRect: true);
        canvas.AddComponent<SpriteCanvas>();
        canvas.AddComponent<SpriteCanvasScaler>();
        // Added last, since OnCreated hangs its children on this object, which should be a
        // complete canvas by then.
        canvas.AddComponent<WorldUiPage>();
    }

    protected override void OnCreated()
    {
        AddImage(SceneObject, "ui/panel", new Vector2(0f, 520f), new Vector2(940f, 420f), SpriteImageType.Sliced);
        AddImage(SceneObject, "ui/bar_body", new Vector2(0f, 600f), new Vector2(800f, 90f), SpriteImageType.Sliced);
        // At 780 by 70 it leaves a rim of 10 on each side of the 800 by 90 body. Of the images,
        // this one alone is kept, because its fill changes.
        m_bars.Add(AddImage(SceneObject, "ui/bar_fill", new Vector2(0f, 600f), new Vector2(780f, 70f), SpriteImageType.Filled));
        // Empty for now; OnUpdate writes the percentage.
        m_percent = AddText(SceneObject, "", new Vector2(0f, 450f), UiParts.OnCream);

        for (int i = 0; i < 3; i++)
            m_rings.Add(AddRing(new Vector2((i - 1) * 320f, 50f), i));

        m_group = Add(SceneObject, "Group", new Vector2(0f, -480f), new Vector2(900f, 400f)).AddComponent<AlphaGroup>();
        // These hang below the group and not the canvas, so that its alpha reaches them.
        AddImage(m_group.SceneObject, "ui/panel", Vector2.Zero, new Vector2(900f, 400f), SpriteImageType.Sliced);
        AddImage(m_group.SceneObject, "board/star_yellow", new Vector2(-280f, 0f), new Vector2(200f, 300f), SpriteImageType.Simple);
        AddText(m_group.SceneObject, "Now you see it", new Vector2(130f, 0f), UiParts.OnCream);
    }

    protected override void OnUpdate()
    {
        // The part of the round that has passed, starting again from 0 every three seconds: at 7.5
        // seconds it is 2.5 % 1 = 0.5. The remainder is taken before the cast to float, which
        // keeps it exact when the clock has run for long.
        float share = (float)(EngineHost.Current.Clock.Time / SecondsPerRound % 1.0);
        m_bars.ForEach(bar => bar.FillAmount = share);
        m_rings.ForEach(ring => ring.Progress = share);
        // The cast cuts off and does not round, so 0.999 shows as 99 %.
        m_percent.Text = $"{(int)(share * 100f)} %";
        // Falls from 1 to 0 at half time and climbs back to 1, so there is no jump when the round
        // starts again.
        m_group.Alpha = MathF.Abs((2f * share) - 1f);
    }

    private static SceneObject Add(SceneObject parent, string name, Vector2 place, Vector2 size) =>
        parent.Transform.AddRect(name, place, size).SceneObject;

    private static SpriteImage AddImage(SceneObject parent, string sprite, Vector2 place, Vector2 size, SpriteImageType type)
    {
        SpriteImage image = Add(parent, sprite, place, size).AddComponent<SpriteImage>(i => i.Type = type);
        image.Sprite = EngineHost.Current.Assets.Get<Sprite>(sprite);
        // The image is among its parent's children already, so the first gets 1 and each later one
        // lies above those before it.
        image.Renderer.SortingOrder = parent.Transform.Children.Count;
        return image;
    }

    private static SpriteUIText AddText(SceneObject parent, string content, Vector2 place, Material look)
    {
        SpriteUIText text = Add(parent, "Text", place, new Vector2(640f, 100f)).AddComponent<SpriteUIText>();
        WorldText mesh = text.TextMesh;
        mesh.Layout.Font = EngineHost.Current.Assets.Get<Font>("display");
        mesh.FontSize = 64f;
        mesh.Material = look;
        // Above the images, as long as their parent has fewer than ten children when they are
        // added.
        mesh.SortingOrder = 10;
        mesh.Text = content;
        return text;
    }

    private CircularProgress AddRing(Vector2 place, int index)
    {
        CircularProgress ring = Add(SceneObject, "Ring", place, new Vector2(260f)).AddComponent<CircularProgress>(r =>
        {
            // Thickness grows with the index: 0.15, 0.35 and 0.55.
            r.Thickness = 0.15f + (0.2f * index);
            r.EdgesPerDegree = 0.3f;
            // The middle ring alone gets angles of its own, from 180 to 0; the others keep the
            // defaults.
            if (index == 1)
                (r.AngleStart, r.AngleEnd) = (180f, 0f);
        });
        ring.Color = Color.FromHex(index == 0 ? "#2fb2ff" : index == 1 ? "#ffd02b" : "#52d44c");
        return ring;
    }
}
