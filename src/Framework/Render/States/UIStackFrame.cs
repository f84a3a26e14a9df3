namespace Tallbrook.Framework.Render;

internal sealed class UIStackFrame(UIState state, PushMode pushMode)
{
    public UIState State { get; } = state;

    public PushMode PushMode { get; } = pushMode;

    /// <summary>Shown while it is 1. Every frame above that hides this one takes 1 away.</summary>
    public int VisibilityCounter { get; set; } = 1;
}
