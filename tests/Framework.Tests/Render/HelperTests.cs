/*
 * Checks small rendering and interface helpers, from camera lookup by id to the flash of a copied
 * text, against a headless host. xUnit makes a new instance for every test, so the host is not
 * shared between them, and Dispose tears it down afterwards. TakeErrors hands out the logged
 * errors and clears them, so a later call sees just what was logged since.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class HelperTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_camera_is_found_by_its_id_as_long_as_it_exists()
    {
        // An inactive tag has not registered itself, so the plain lookup misses it and only
        // search: true finds it.
        CameraTag sleeping = AddTag(isActive: false);
        Assert.Null(CameraTag.Get("Board", search: false));
        Assert.Same(sleeping, CameraTag.Get("Board", search: true));
        sleeping.SceneObject.SetActive(true);
        Assert.Same(sleeping.SceneObject.GetComponent<Camera>(), sleeping.Camera);

        // While the first tag lives, a second one with the same id logs an error and does not take
        // the id over. Once both are gone, a third claims it and is found without a search.
        CameraTag second = AddTag();
        Assert.Contains("belongs to tag already", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Same(sleeping, CameraTag.Get("Board", search: true));
        sleeping.SceneObject.DestroyNow();
        Assert.Same(second, CameraTag.Get("Board", search: true));
        second.SceneObject.DestroyNow();
        CameraTag third = AddTag();
        Assert.Same(third, CameraTag.Get("Board", search: false));

        static CameraTag AddTag(bool isActive = true)
        {
            SceneObject node = new("tag", isActive: isActive);
            node.AddComponent<Camera>();
            return node.AddComponent<CameraTag>(t => t.CameraId = "Board");
        }
    }

    [Fact]
    public void Children_are_found_by_name_in_registered_and_in_living_trees()
    {
        Assert.Null(((Transform?)null).Query<Camera>("leaf"));
        Transform root = new SceneObject("root").Transform;
        new SceneObject("leaf", root);
        Transform branch = new SceneObject("branch", root).Transform;
        Transform twig = new SceneObject("twig", branch).Transform;
        Assert.Equal("Transform root is not registered", Assert.Throws<InvalidOperationException>(() => root.Query("leaf", throws: true)).Message);
        root.SceneObject.AddComponent<TransformQueryRegisterHandler>();
        // Made after the register handler was added, so the registered lookup does not know it,
        // while QueryChild, which looks at the living tree, does.
        Transform late = new SceneObject("late", branch).Transform;

        Assert.Same(branch, root.Query("branch"));
        Assert.Same(twig, root.Q("twig", deepSearch: true, throws: true));
        Assert.Same(twig.SceneObject, root.Q<SceneObject>("twig", deepSearch: true));
        Assert.Null(root.Query("late", deepSearch: true));
        Assert.Null(root.Query("twig"));
        Assert.Equal("No deep search", Assert.Single(m_host.TakeErrors()).Message);

        Assert.Same(late, root.QueryChild("late"));
        Assert.Same(twig, root.QueryChild("branch/twig"));
        // The twig is there, as the path above shows, but it has no Camera; the typed query
        // returns null and logs an error.
        Assert.Null(root.QueryChild<Camera>("twig"));
        Assert.Equal("Could not find child with name twig on root", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Rewards_spread_over_arcs()
    {
        Transform[] elements = [.. Enumerable.Range(0, 6).Select(i => new SceneObject($"{i}").Transform)];
        CurvedLayoutGroup group = new SceneObject("group").AddComponent<CurvedLayoutGroup>(g =>
        {
            g.LayoutElements = elements;
            g.DefaultLayout = new CurvedLayout(10f, 5f, 180f, 90f, [3, 2]);
        });
        // The first arc takes three elements at radius 10, spread over 180 degrees. The fourth
        // goes to the next arc at radius 10 + 5 and, being alone there, sits in the middle at 90.
        Assert.Equal("10@0 10@90 10@180 15@90", Place(4));
        Assert.Equal("10@0 10@90 10@180 15@0 15@180", Place(5));
        group.OverrideConfig(20f, 0f, 0f, 0f, [6]);
        Assert.Equal("20@0 20@180", Place(2));
        group.ResetConfig();
        Assert.Equal("10@90", Place(1));

        string Place(int count)
        {
            group.Prepare(count);
            // Shows the active elements as radius@angle. The absolute value folds -180 onto 180,
            // since Atan2 returns the negative angle when rounding leaves a tiny negative Y.
            return string.Join(' ', elements.Where(e => e.SceneObject.ActiveSelf).Select(e =>
                $"{MathF.Round(e.LocalPosition.Length())}@{MathF.Abs(MathF.Round(float.RadiansToDegrees(MathF.Atan2(e.LocalPosition.Y, e.LocalPosition.X))))}"));
        }
    }

    [Fact]
    public void A_text_that_stands_already_is_bent_and_bent_again_when_that_is_switched_on()
    {
        UiText text = new SceneObject("text", isRect: true).AddComponent<UiText>();
        text.Text = "arc";
        text.Rebuild();
        Assert.False(text.IsStale);
        WarpText warp = text.SceneObject.AddComponent<WarpText>();
        Assert.True(text.IsStale);
        warp.Enabled = false;
        // Clears the stale mark, so the last assertion can be met only by switching the component
        // on.
        text.Rebuild();
        warp.Enabled = true;
        Assert.True(text.IsStale);
    }

    [Fact]
    public void A_tile_looks_as_its_neighbours_ask_for()
    {
        // An x asks for a cell of another area, a # for the same one, a space for anything. Rules
        // are tried in order: cell (0, 2) fits both and becomes the corner. A row of one character
        // stands for the middle column.
        RuleTile tile = new()
        {
            DefaultSprite = Name("inside"),
            TilingRules =
            [
                new TilingRule { Neighbors = [" x ", "x##", " # "], Sprite = Name("corner") },
                new TilingRule { Neighbors = ["x", " ", " "], Sprite = Name("top") },
            ],
        };

        // Rows from the bottom up; 2 is another area.
        int[] grid = [0, 1, 2, 1, 1, 1, 1, 1, 1];
        Assert.Equal("- inside top inside inside inside corner top top", string.Join(' ', Enumerable.Range(0, 9).Select(i => Show(i % 3, i / 3))));
        // A place outside the grid gives no sprite and logs an error; the cell of value 0 gives
        // none without an error.
        Assert.Equal("-", Show(3, 0));
        Assert.Single(m_host.TakeErrors());

        string Show(int x, int y) => tile.GetSprite(grid, 3, 3, new Vector2Int(x, y))?.Name ?? "-";
        static Sprite Name(string name) => new(name, null, new Rect(0f, 0f, 1f, 1f));
    }

    [Fact]
    public void Only_web_addresses_are_opened()
    {
        Hyperlink link = new SceneObject("link").AddComponent<Hyperlink>();
        foreach (string address in (string[])["https://example.org/a?b=c", "file:///etc/passwd", "/bin/sh", ""])
        {
            link.URL = address;
            link.OnPointerClick(Vector2.Zero);
        }

        Assert.Equal([new Uri("https://example.org/a?b=c")], m_host.Platform.OpenedUrls);
        Assert.Equal(3, m_host.TakeErrors().Count);
    }

    [Fact]
    public void A_copied_text_flashes_and_gets_its_colour_back()
    {
        SceneObject node = new("text", isRect: true);
        UiText text = node.AddComponent<UiText>(t => t.Color = Color.Black);
        text.Text = "id 42";
        CopyUITextContent copy = node.AddComponent<CopyUITextContent>();
        copy.Copy();
        Assert.Equal("id 42", m_host.Platform.ClipboardText);
        m_host.Step(15);
        // The text is still green 20 frames after a copy, so this one, at frame 15, falls into the
        // first flash. It must still lead back to black, not to the green showing at that moment.
        copy.Copy();
        m_host.Step(20);
        Assert.Equal(new Color(0f, 1f, 0f), text.Color);
        m_host.Step(20);
        Assert.Equal(Color.Black, text.Color);
    }
}
