/*
 * Keeps the scene objects behind an immediate-mode interface alive from frame to frame. While the
 * tool draws, Next hands out the child at the next place, Show dresses it and TakeClick reports a
 * click since the last run; Close then drops the children that were not asked for. Once the whole
 * tree is closed, Measure takes widths from the parent and heights from the children, and Arrange,
 * which relies on the sizes that Measure stored, writes positions and sizes to the rects.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Next compares kinds to decide whether a node can be kept; the kind also picks its components,
/// its height rule and whether it grows or shrinks.
/// </summary>
internal enum GuiKind
{
    Label,
    Button,
    Field,
    Slider,
    Picture,
    Space,
    FlexibleSpace,
    Row,
    Column,
    Window,
    Scroll,
}

/// <summary>What one call of a <see cref="Gui"/> shows. It lasts while calls of its kind come at its place.</summary>
internal class GuiNode : Component, IPointerHandler
{
    private const float Gap = 5f;
    private const float FontSize = 20f;
    private const float TextMargin = 8f;

    private readonly List<GuiNode> m_children = [];
    private GuiKind m_kind;
    /// <summary>
    /// How many children this run has asked for so far, and so the index of the next one.
    /// </summary>
    private int m_usedChildren;
    /// <summary>
    /// X is the width asked for: above 0 fixed, 0 a share, below 0 what the text needs. Y is a
    /// height, or for a scroll view the limit.
    /// </summary>
    private Vector2 m_wanted;
    /// <summary>
    /// Set by Measure; Arrange may give the rect another height but leaves this as it is.
    /// </summary>
    private Vector2 m_size;
    private bool m_wasClicked;
    private UiImage? m_ground;
    private UiText? m_text;
    private ScrollView? m_scroll;
    private float m_toldPosition;
    private float? m_wantedPosition;

    public bool IsPressed { get; private set; }

    private float Margin => m_ground is { Color.A: > 0f } ? (m_kind == GuiKind.Window ? 3f * Gap : Gap) : 0f;

    private bool Grows => m_kind is GuiKind.FlexibleSpace or GuiKind.Window;

    /// <summary>
    /// A column passes a lack of height on to its children; a row doesn't, since it arranges them
    /// at their measured height.
    /// </summary>
    private bool Shrinks => m_kind is GuiKind.Scroll or GuiKind.Window || (m_kind == GuiKind.Column && m_children.Exists(static child => child.Shrinks));

    public static GuiNode Create(GuiKind kind, Transform parent)
    {
        SceneObject owner = AddRect(kind.ToString(), parent).SceneObject;
        GuiNode node = kind == GuiKind.Slider ? owner.AddComponent<GuiSlider>() : owner.AddComponent<GuiNode>();
        node.m_kind = kind;
        if (kind is GuiKind.Scroll or GuiKind.Field)
            owner.AddComponent<RectMask>();
        if (kind == GuiKind.Scroll)
            node.m_scroll = owner.AddComponent<ScrollView>(view => view.Content = AddRect("Content", owner.Transform));
        return node;
    }

    /// <summary>
    /// A child is matched by place and kind alone. After Label, Button, Label, a run asking for
    /// Label, Label drops the last two nodes, with any state they held, and builds a new label.
    /// </summary>
    public GuiNode Next(GuiKind kind, float width, float height = 0f)
    {
        if (m_usedChildren < m_children.Count && m_children[m_usedChildren].m_kind != kind)
            DropUnused();
        if (m_usedChildren == m_children.Count)
            m_children.Add(Create(kind, m_scroll?.Content ?? Transform));
        GuiNode child = m_children[m_usedChildren++];
        child.m_wanted = new Vector2(width, height);
        return child;
    }

    public void Close()
    {
        DropUnused();
        m_usedChildren = 0;
    }

    public void Show(string? text, Color ground = default, bool isBold = false)
    {
        // A ground once made stays and takes each new colour, even a transparent one. A scroll
        // view gets one at once, so its whole rect has a graphic.
        if (ground.A > 0f || m_scroll is not null || m_ground is not null)
            (m_ground ??= SceneObject.AddComponent<UiImage>()).Color = ground;
        if (m_kind is not (GuiKind.Label or GuiKind.Button or GuiKind.Field))
            return;
        m_text ??= AddText();
        m_text.Layout.Font = EngineHost.Current.Assets.Get<Font>(isBold ? "display" : "text");
        m_text.Text = text ?? "";
    }

    public void ShowPicture(Texture texture) => (SceneObject.GetComponent<RawImage>() ?? SceneObject.AddComponent<RawImage>()).Picture = texture;

    public bool TakeClick()
    {
        bool wasClicked = m_wasClicked;
        m_wasClicked = false;
        return wasClicked;
    }

    /// <summary>A position that the caller has changed counts before what the pointer did.</summary>
    public float ScrollTo(float position)
    {
        // Differs when the caller has changed the value it was last given. The jump waits for
        // ArrangeColumn, so this run still returns the present position.
        if (position != m_toldPosition)
            m_wantedPosition = position;
        return m_toldPosition = m_scroll!.Position;
    }

    /// <returns>The height that it wants at this width.</returns>
    public float Measure(float width)
    {
        float inner = width - (2f * Margin);
        float height = m_kind switch
        {
            GuiKind.Label => Math.Max(Gui.RowHeight - TextMargin, m_text!.Layout.Measure(width - (2f * TextMargin)).Y),
            GuiKind.Button or GuiKind.Field or GuiKind.Slider => Gui.RowHeight,
            GuiKind.Row => MeasureRow(inner) + (2f * Margin),
            GuiKind.Column or GuiKind.Window => MeasureColumn(inner) + (2f * Margin),
            GuiKind.Scroll => Math.Min(MeasureColumn(inner) + (2f * Margin), m_wanted.Y),
            _ => m_wanted.Y,
        };
        m_size = new Vector2(width, height);
        return height;
    }

    /// <param name="place">From the parent's top left corner, y downward.</param>
    public void Arrange(Vector2 place, float height)
    {
        RectTransform rect = SceneObject.RectTransform;
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(place.X, -place.Y), m_size with { Y = height });
        if (m_kind == GuiKind.Row)
            ArrangeRow(height);
        else if (m_children.Count > 0)
            ArrangeColumn(height);
    }

    public virtual void OnPointerDown(Vector2 pixel) => IsPressed = true;

    public void OnPointerUp(Vector2 pixel) => IsPressed = false;

    public void OnPointerClick(Vector2 pixel) => m_wasClicked = true;

    protected static RectTransform AddRect(string name, Transform parent)
    {
        RectTransform rect = new SceneObject(name, parent, isRect: true) { Layer = parent.SceneObject.Layer }.RectTransform;
        rect.AnchorMin = Vector2.UnitY;
        rect.AnchorMax = Vector2.UnitY;
        rect.Pivot = Vector2.UnitY;
        rect.AnchoredPosition = Vector2.Zero;
        return rect;
    }

    private UiText AddText()
    {
        RectTransform rect = AddRect("Text", Transform);
        rect.Fill();
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(TextMargin, 0f), new Vector2(-TextMargin, 0f));
        return rect.SceneObject.AddComponent<UiText>(text =>
        {
            text.Layout.IsRich = false;
            text.Layout.IsWrapped = m_kind == GuiKind.Label;
            text.FontSize = FontSize;
            text.Alignment = m_kind == GuiKind.Button ? Alignment.Center : Alignment.Left;
        });
    }

    private void DropUnused()
    {
        for (int i = m_children.Count - 1; i >= m_usedChildren; i--)
        {
            m_children[i].SceneObject.SetActive(false);
            m_children[i].SceneObject.Destroy();
            m_children.RemoveAt(i);
        }
    }

    /// <summary>
    /// The 24 units added to a fitted text are its two margins of 8 and 8 to spare.
    /// </summary>
    private float WidthOr(float free) =>
        m_wanted.X > 0f ? m_wanted.X : m_wanted.X < 0f && m_text is not null ? m_text.Layout.Measure().X + (3f * TextMargin) : free;

    /// <summary>
    /// In a width of 300 with children asking for 100, 0 and 0, the gaps take 10, 190 is free, and
    /// the last two get 95 each.
    /// </summary>
    private float MeasureRow(float width)
    {
        float free = width - (Gap * (m_children.Count - 1)) - m_children.Sum(static child => child.WidthOr(0f));
        float share = Math.Max(0f, free) / Math.Max(1, m_children.Count(static child => child.WidthOr(0f) == 0f));
        return m_children.Aggregate(0f, (highest, child) => Math.Max(highest, child.Measure(child.WidthOr(share))));
    }

    /// <summary>
    /// Each child brings a gap and the last one is taken off again; the maximum keeps an empty
    /// column at 0 instead of -5.
    /// </summary>
    private float MeasureColumn(float width) => Math.Max(0f, m_children.Sum(child => child.Measure(child.WidthOr(width)) + Gap) - Gap);

    private void ArrangeRow(float height)
    {
        float x = Margin;
        foreach (GuiNode child in m_children)
        {
            child.Arrange(new Vector2(x, (height - child.m_size.Y) / 2f), child.m_size.Y);
            x += child.m_size.X + Gap;
        }
    }

    /// <summary>Spare height goes to what grows; what is lacking is taken from what can scroll.</summary>
    private void ArrangeColumn(float height)
    {
        // Inside a scroll view children keep their measured height. Elsewhere a spare of -60 over
        // scroll views 100 and 200 high takes 20 and 40 from them; a positive spare is split
        // evenly among what grows.
        float spare = m_scroll is null ? height - m_size.Y : 0f;
        float weights = m_children.Sum(Weight);
        float y = Margin;
        foreach (GuiNode child in m_children)
        {
            float given = Math.Max(0f, child.m_size.Y + (weights > 0f ? spare * Weight(child) / weights : 0f));
            child.Arrange(new Vector2(Margin, y), given);
            y += given + Gap;
        }

        if (m_scroll is null)
            return;
        // The content gets this run's height before the jump. Arrange skips a scroll view without
        // children, so its wanted position waits until it has some.
        m_scroll.Content.SizeDelta = m_size with { Y = y - Gap + Margin };
        if (m_wantedPosition is { } position)
            m_scroll.JumpTo(position);
        m_wantedPosition = null;

        float Weight(GuiNode child) => spare > 0f ? (child.Grows ? 1f : 0f) : child.Shrinks ? child.m_size.Y : 0f;
    }
}
