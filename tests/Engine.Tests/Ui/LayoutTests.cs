/*
 * Checks where layout groups put their children and which sizes they give them. The scene lays out
 * changed groups during a step, or at once through Rebuild, and the expected numbers are the
 * positions of the children's middles, measured from the upper left corner of the group. Heights
 * depend on widths where text wraps, so nested groups are tested for that order too.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Tests.Text;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_row_follows_its_children_and_leaves_them_alone_in_between()
    {
        HorizontalLayoutGroup row = UiScene.Add<HorizontalLayoutGroup>(m_scene.Canvas, "row", Vector2.Zero, new Vector2(400f, 100f));
        row.Padding = new Padding(Left: 20f, Right: 0f, Top: 10f, Bottom: 0f);
        row.Spacing = 10f;
        row.Alignment = Alignment.Center;
        RectTransform[] children = [.. Enumerable.Range(0, 3).Select(i => UiScene.Add<UiImage>(row, $"{i}", Vector2.Zero, new Vector2(50f, 30f)).RectTransform)];
        m_scene.Host.Step();
        // The children take 3 * 50 + 2 * 10 = 170 of the 380 beside the padding. The first one
        // starts at 20 + 210 / 2 = 125, and its middle is at 150.
        Assert.Equal([150f, 210f, 270f], children.Select(c => c.AnchoredPosition.X));
        // Below the upper padding of 10 there are 90 left, whose middle is at 55.
        Assert.All(children, c => Assert.Equal(-55f, c.AnchoredPosition.Y));

        // Moving a child by hand does not make the group lay out again, so an animation can move
        // it until something else changes the group.
        children[0].AnchoredPosition = Vector2.Zero;
        m_scene.Host.Step();
        Assert.Equal(Vector2.Zero, children[0].AnchoredPosition);

        children[0].SceneObject.SetActive(false);
        m_scene.Host.Step();
        // An inactive child takes no room: two children need 110, so they start at 20 + 270 / 2 =
        // 155.
        Assert.Equal([180f, 240f], children.Skip(1).Select(c => c.AnchoredPosition.X));
        children[2].SiblingIndex = 0;
        row.Alignment = Alignment.Left;
        m_scene.Host.Host.Ui.Layout.Rebuild(row.SceneObject.RectTransform);
        // The last child is now first among the siblings and starts right after the padding, with
        // its middle at 20 + 25 = 45. The other follows 60 further on.
        Assert.Equal([105f, 45f], children.Skip(1).Select(c => c.AnchoredPosition.X));
    }

    [Fact]
    public void Widths_are_settled_before_heights_through_nested_groups()
    {
        VerticalLayoutGroup column = UiScene.Add<VerticalLayoutGroup>(m_scene.Canvas, "column", Vector2.Zero, new Vector2(200f, 500f));
        column.ControlsWidth = column.ControlsHeight = true;
        HorizontalLayoutGroup row = UiScene.Add<HorizontalLayoutGroup>(column, "row", Vector2.Zero, Vector2.Zero);
        row.ControlsWidth = row.ControlsHeight = true;
        UiText text = AddText(row, "one two three");
        LayoutElement icon = UiScene.Add<LayoutElement>(row, "icon", Vector2.Zero, Vector2.Zero);
        icon.MinWidth = icon.PreferredWidth = 100f;
        UiText below = AddText(column, "below");
        m_scene.Host.Step();

        // The text wants 130, gets the 100 that the icon leaves it, and therefore needs two lines.
        Assert.Equal(new Vector2(100f, 40f), text.RectTransform.Size);
        // The row is 40 high because of the two lines, and the text below it is 20 high, so its
        // middle is at 40 + 10.
        Assert.Equal(-50f, below.RectTransform.AnchoredPosition.Y);
        text.Text = "one";
        // The shorter text has to reach the column through the row: the row shrinks to 20, and the
        // text below moves up with it.
        m_scene.Host.Step();
        Assert.Equal(new Vector2(30f, 20f), text.RectTransform.Size);
        Assert.Equal(-30f, below.RectTransform.AnchoredPosition.Y);
    }

    private static UiText AddText(Component parent, string content)
    {
        UiText text = UiScene.Add<UiText>(parent, content, Vector2.Zero, Vector2.Zero);
        text.Layout.Font = BlockFont.Create();
        text.FontSize = 20f;
        text.Text = content;
        return text;
    }
}
