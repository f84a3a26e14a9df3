/*
 * Edits a line of text through two indexes, the caret and the anchor, with the selection between
 * them. Presses, drags and edits go through MoveCaret, and Show then writes text, caret, selection
 * and sideways offset to the graphics. Typed input is applied in OnUpdate while the field is
 * selected. Label, Caret and Selection must be set before the component is enabled or Text is
 * assigned, as Show writes to them.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Ui;

/// <summary>One line of text that the player edits. A press selects it, and a press elsewhere, enter or escape leaves it.</summary>
public sealed class InputField : Component, IPointerHandler, IDragHandler
{
    private const float BlinkSeconds = 1f;

    private string m_text = "";
    private int m_caret;

    /// <summary>The other end of the selection.</summary>
    private int m_anchor;
    /// <summary>
    /// The frame of the last press on this field, by which OnUpdate tells it from a press
    /// elsewhere.
    /// </summary>
    private int m_pressFrame;
    private double m_blinkStart;

    public DesignerEvent<string> ValueChanged { get; } = new();

    public DesignerEvent Selected { get; } = new();

    public DesignerEvent Deselected { get; } = new();

    /// <summary>Raised when something typed or pasted was left out because the label's font doesn't have it.</summary>
    public DesignerEvent Refused { get; } = new();

    /// <summary>Raised by the enter key.</summary>
    public DesignerEvent Submitted { get; } = new();

    /// <summary>Left-aligned plain text with its pivot at the left. It is moved sideways to keep the caret inside its rect's width.</summary>
    public UiText Label { get; set; } = null!;

    /// <summary>Enabled while there is no text.</summary>
    public UiGraphic? Placeholder { get; set; }

    /// <summary>A child of the label, anchored at its left.</summary>
    public UiImage Caret { get; set; } = null!;

    /// <inheritdoc cref="Caret"/>
    public UiImage Selection { get; set; } = null!;

    /// <summary>Limits typing and pasting, not code.</summary>
    public int CharacterLimit { get; set; } = int.MaxValue;

    public bool IsSelected { get; private set; }

    public string Text
    {
        get => m_text;
        set => Change(value, value.Length);
    }

    private static EngineHost Host => EngineHost.Current;

    private int Start => Math.Min(m_caret, m_anchor);

    private int End => Math.Max(m_caret, m_anchor);

    public void Select() => SetSelected(true);

    public void Deselect() => SetSelected(false);

    void IPointerHandler.OnPointerDown(Vector2 pixel)
    {
        if (!CanvasGroup.IsInteractableAt(Transform))
            return;
        m_pressFrame = Host.Clock.FrameCount;
        Select();
        MoveCaret(FindIndex(pixel), extends: false);
    }

    void IDragHandler.OnDragged(Vector2 pixel, Vector2 delta) => MoveCaret(FindIndex(pixel), extends: true);

    protected override void OnEnabled() => Show();

    protected override void OnDisabled() => Deselect();

    protected override void OnUpdate()
    {
        if (Host.Input.PointerWentDown && m_pressFrame != Host.Clock.FrameCount)
            Deselect();
        // IsSelected is checked at each step, since Enter or Escape can leave the field with input
        // still to come.
        for (int i = 0; IsSelected && i < Host.Input.Typed.Count; i++)
            Apply(Host.Input.Typed[i]);
        // Shown for the first half of each second since the caret last moved: at 1.3 s it is
        // visible, at 1.7 s it is not.
        Caret.Enabled = IsSelected && (Host.Clock.UnscaledTime - m_blinkStart) % BlinkSeconds < BlinkSeconds / 2f;
    }

    private void Apply(TypedInput typed)
    {
        // With 2 to 5 selected, Left without shift goes to 2 and Right to 5 instead of stepping
        // from the caret.
        bool collapses = Start != End && !typed.Shift;
        switch (typed.Key)
        {
            case Key.None:
                ReplaceSelection(typed.Text ?? "");
                break;
            case Key.Left:
                MoveCaret(collapses ? Start : m_caret - 1, typed.Shift);
                break;
            case Key.Right:
                MoveCaret(collapses ? End : m_caret + 1, typed.Shift);
                break;
            case Key.Home or Key.End:
                MoveCaret(typed.Key == Key.Home ? 0 : m_text.Length, typed.Shift);
                break;
            case Key.Backspace or Key.Delete:
                // Without a selection the neighbouring character is selected first, then removed.
                // Backspace at the start or Delete at the end selects nothing, so the text stays.
                if (Start == End)
                    MoveCaret(m_caret + (typed.Key == Key.Delete ? 1 : -1), extends: true);
                ReplaceSelection("");
                break;
            case Key.A when typed.Command:
                m_anchor = 0;
                MoveCaret(m_text.Length, extends: true);
                break;
            case Key.C or Key.X when typed.Command && Start != End:
                Host.Platform.ClipboardText = m_text[Start..End];
                if (typed.Key == Key.X)
                    ReplaceSelection("");
                break;
            case Key.V when typed.Command:
                ReplaceSelection(Host.Platform.ClipboardText);
                break;
            case Key.Enter or Key.Escape:
                // Deselected is raised before Submitted, so handlers of the latter run after the
                // field was left.
                Deselect();
                if (typed.Key == Key.Enter)
                    Submitted.Invoke();
                break;
        }
    }

    /// <summary>Leaves out what the font doesn't have, and with it line breaks and pairs that the caret could split.</summary>
    private void ReplaceSelection(string typed)
    {
        // The selected characters make room: limit 10, length 8 and 3 selected leave 5. Text that
        // code made longer than the limit gives 0, not a negative length.
        int room = Math.Max(0, CharacterLimit - m_text.Length + End - Start);
        string known = string.Concat(typed.Where(c => Label.Layout.Font!.TryGetGlyph(c, out _)));
        string inserted = known[..Math.Min(known.Length, room)];
        Change(m_text[..Start] + inserted + m_text[End..], Start + inserted.Length);
        // Compares what was known before the cut to the limit, and ignores control characters, so
        // neither a full field nor a pasted line break raises Refused.
        if (known.Length < typed.Count(static c => !char.IsControl(c)))
            Refused.Invoke();
    }

    /// <summary>
    /// Text and caret are in place before ValueChanged runs. Setting the same text still moves the
    /// caret but raises nothing.
    /// </summary>
    private void Change(string text, int caret)
    {
        bool isNew = text != m_text;
        m_text = text;
        MoveCaret(caret, extends: false);
        if (isNew)
            ValueChanged.Invoke(text);
    }

    /// <summary>
    /// Indexes count the gaps between characters, from 0 to the length of the text. Unless the move
    /// extends the selection, the anchor follows and the selection becomes empty.
    /// </summary>
    private void MoveCaret(int index, bool extends)
    {
        m_caret = Math.Clamp(index, 0, m_text.Length);
        if (!extends)
            m_anchor = m_caret;
        m_blinkStart = Host.Clock.UnscaledTime;
        Show();
    }

    private void SetSelected(bool isSelected)
    {
        if (IsSelected == isSelected)
            return;
        Host.Input.AcceptsText = IsSelected = isSelected;
        Show();
        (isSelected ? Selected : Deselected).Invoke();
    }

    private int FindIndex(Vector2 pixel)
    {
        float x = Label.Transform.ToLocalPoint(Canvas.PixelToWorld(Transform, pixel)).X;
        // Tries each gap, also the one after the last character; on a tie MinBy keeps the first.
        return Enumerable.Range(0, m_text.Length + 1).MinBy(index => Math.Abs(Label.Layout.MeasureStart(index) - x));
    }

    private void Show()
    {
        // The text goes first, as the label measures it below.
        Label.Text = m_text;
        Placeholder?.Enabled = m_text.Length == 0;
        Selection.Enabled = IsSelected && Start != End;
        float caretX = Label.Layout.MeasureStart(m_caret);
        (float left, float right) = (Label.Layout.MeasureStart(Start), Label.Layout.MeasureStart(End));
        Caret.RectTransform.AnchoredPosition = new Vector2(caretX, 0f);
        Selection.RectTransform.AnchoredPosition = new Vector2((left + right) / 2f, 0f);
        Selection.RectTransform.SizeDelta = Selection.RectTransform.SizeDelta with { X = right - left };
        // Moves the label left just far enough to keep the caret at the right edge: width 200 and
        // caret at 260 give -60. A field that isn't selected shows its start.
        Label.RectTransform.AnchoredPosition = new Vector2(IsSelected ? Math.Min(0f, Label.RectTransform.Size.X - caretX) : 0f, 0f);
    }
}
