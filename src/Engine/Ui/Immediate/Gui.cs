using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Rows for developers' tools, which say in every frame what they show. It fills its rect from the top, and the scale of its
/// object scales all. A width of 0 takes a share of what is free; <see cref="Fit"/> takes what the text needs.
/// </summary>
public sealed class Gui : Component
{
    public const float Fit = -1f;
    public const float RowHeight = 40f;

    private static readonly Color s_box = new(0.05f, 0.08f, 0.16f, 0.6f);
    private static readonly Color s_button = new(0.24f, 0.3f, 0.42f);
    private static readonly Color s_chosen = new(0.16f, 0.5f, 0.9f);
    private static readonly Color s_field = new(0.02f, 0.03f, 0.07f);

    private GuiNode m_root = null!;
    private GuiNode m_group = null!;
    private GuiNode? m_focused;
    private bool m_isFocusShown;

    /// <summary>Runs once a frame. A press shows in the next run, at the same place in the order of the calls.</summary>
    public Action<Gui> Draw { get; set; } = static _ => { };

    private static InputState Input => EngineHost.Current.Input;

    public void Label(string? text, float width = 0f, bool isBold = false) => m_group.Next(GuiKind.Label, width).Show(text, isBold: isBold);

    public bool Button(string? text, float width = 0f, bool isChosen = false)
    {
        GuiNode button = m_group.Next(GuiKind.Button, width);
        button.Show(text, isChosen || button.IsPressed ? s_chosen : s_button);
        return button.TakeClick();
    }

    public bool Toggle(bool value, string text, float width = 0f) => value ^ Button(value ? $"✓ {text}" : text, width, value);

    public int Toolbar(int selected, IReadOnlyList<string> captions)
    {
        using Group row = Horizontal();
        int chosen = selected;
        for (int i = 0; i < captions.Count; i++)
        {
            if (Button(captions[i], isChosen: i == selected))
                chosen = i;
        }

        return chosen;
    }

    /// <summary>After a click it takes typing at its end, and pasting, until Enter or a press elsewhere.</summary>
    public string TextField(string? text, float width = 0f)
    {
        text ??= "";
        GuiNode field = m_group.Next(GuiKind.Field, width);
        if (field.TakeClick())
            Focus(field);
        if (field == m_focused)
        {
            m_isFocusShown = true;
            text = Input.Typed.Aggregate(text, Edit);
        }

        field.Show(field == m_focused ? text + "|" : text, s_field);
        return text;
    }

    public float Slider(float value, float min, float max, float width = 0f)
    {
        GuiSlider slider = (GuiSlider)m_group.Next(GuiKind.Slider, width);
        if (slider.TakeShare() is { } share)
            value = float.Lerp(min, max, share);
        slider.Show(null, s_field);
        slider.ShowKnob(max == min ? 0f : (value - min) / (max - min), s_chosen);
        return value;
    }

    public void Picture(Texture texture, Vector2 size) => m_group.Next(GuiKind.Picture, size.X, size.Y).ShowPicture(texture);

    public void Space(float units) => m_group.Next(GuiKind.Space, units, units);

    public void FlexibleSpace() => m_group.Next(GuiKind.FlexibleSpace, 0f);

    /// <summary>What is drawn until the result is disposed stands side by side.</summary>
    public Group Horizontal(bool isBox = false) => Open(m_group.Next(GuiKind.Row, 0f), isBox ? s_box : default);

    public Group Vertical(bool isBox = false, float width = 0f) => Open(m_group.Next(GuiKind.Column, width), isBox ? s_box : default);

    /// <summary>A column that takes all the height that is left, and hides what lies behind it.</summary>
    public Group Window() => Open(m_group.Next(GuiKind.Window, 0f), new Color(0.11f, 0.15f, 0.25f, 0.98f));

    /// <summary>A column that scrolls where it is higher than the limit or than the room that is left.</summary>
    public Group Scroll(ref float position, float maxHeight = float.PositiveInfinity, bool isBox = false)
    {
        GuiNode view = m_group.Next(GuiKind.Scroll, 0f, maxHeight);
        position = view.ScrollTo(position);
        return Open(view, isBox ? s_box : default);
    }

    protected override void OnCreated() => m_root = GuiNode.Create(GuiKind.Column, Transform);

    protected override void OnUpdate()
    {
        if (Input.PointerWentDown)
            Focus(null);
        m_group = m_root;
        m_isFocusShown = false;
        try
        {
            Draw(this);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, this);
        }

        m_root.Close();
        if (!m_isFocusShown)
            Focus(null);
        Vector2 size = SceneObject.RectTransform.Size;
        m_root.Measure(size.X);
        m_root.Arrange(Vector2.Zero, size.Y);
    }

    protected override void OnDisabled() => Focus(null);

    private string Edit(string text, TypedInput typed)
    {
        if (typed.Key == Key.Enter)
            Focus(null);
        return typed switch
        {
            { Key: Key.Backspace } when text.Length > 0 => text[..^(text.Length > 1 && char.IsLowSurrogate(text[^1]) ? 2 : 1)],
            { Key: Key.V, Command: true } => text + EngineHost.Current.Platform.ClipboardText.ReplaceLineEndings(" "),
            _ => text + typed.Text,
        };
    }

    private void Focus(GuiNode? field)
    {
        if (m_focused == field)
            return;
        m_focused = field;
        Input.AcceptsText = field is not null;
    }

    private Group Open(GuiNode node, Color ground)
    {
        node.Show(null, ground);
        Group group = new(this, m_group);
        m_group = node;
        return group;
    }

    public readonly struct Group : IDisposable
    {
        private readonly Gui m_gui;
        private readonly GuiNode m_outer;

        internal Group(Gui gui, GuiNode outer)
        {
            m_gui = gui;
            m_outer = outer;
        }

        public void Dispose()
        {
            m_gui.m_group.Close();
            m_gui.m_group = m_outer;
        }
    }
}
