using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Lets a button open a state over the present one.</summary>
public sealed class UIStatePusher : Component
{
    public UIState? State { get; set; }

    public PushMode Mode { get; set; } = PushMode.HideLast;

    public void Push() => UIStateManager.Instance.PushState(State!, Mode);
}
