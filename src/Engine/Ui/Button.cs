using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Is clicked by a press and a release on the graphics of its object and below.</summary>
public class Button : Component, IPointerHandler, IEscapeHandler
{
    private float m_sunk;
    private bool m_wasGrey;

    public DesignerEvent Clicked { get; } = new();

    /// <summary>Without it the button shows as disabled and does nothing. A <see cref="CanvasGroup"/> above may forbid clicks too.</summary>
    public bool IsInteractable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            State = value ? ButtonState.Normal : ButtonState.Disabled;
        }
    } = true;

    /// <summary>Whether the escape key clicks the button, as long as the pointer could.</summary>
    public bool AnswersEscape { get; set; }

    /// <summary>False for a mere surface, such as the dark of a lesson: the press that follows may be a move on the board below.</summary>
    public bool IsAimedAt { get; set; }

    /// <summary>The image of the slab, or null for a button that doesn't change.</summary>
    public UiImage? Slab { get; set; }

    public ButtonLook? Look
    {
        get;
        set
        {
            field = value;
            Show(State);
        }
    }

    /// <summary>What stands on the slab and sinks with it.</summary>
    public RectTransform? Content { get; set; }

    public ButtonState State
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            Show(value);
        }
    }

    void IPointerHandler.OnPointerDown(Vector2 pixel)
    {
        m_wasGrey = !IsInteractable;
        if (CanReact)
            State = ButtonState.Pressed;
    }

    void IPointerHandler.OnPointerUp(Vector2 pixel) => Release();

    /// <summary>A press on a grey button isn't meant for what it has become by the release.</summary>
    void IPointerHandler.OnPointerClick(Vector2 pixel)
    {
        if (!m_wasGrey)
            Click();
    }

    void IEscapeHandler.OnEscape() => Click();

    private bool CanReact => IsInteractable && IsRunning && CanvasGroup.IsInteractableAt(Transform);

    protected override void OnCreated() => Show(State);

    protected override void OnDisabled() => Release();

    /// <summary>Runs only when the state changes.</summary>
    protected virtual void Show(ButtonState state)
    {
        if (Look is null)
            return;
        Slab?.Sprite = state switch
        {
            ButtonState.Pressed => Look.Pressed,
            ButtonState.Disabled => Look.Disabled,
            _ => Look.Normal,
        };
        float sink = state == ButtonState.Pressed ? Look.Sink : 0f;
        Content?.AnchoredPosition -= new Vector2(0f, sink - m_sunk);
        m_sunk = sink;
    }

    private void Click()
    {
        if (CanReact)
            Clicked.Invoke();
    }

    private void Release()
    {
        if (State == ButtonState.Pressed)
            State = ButtonState.Normal;
    }
}
