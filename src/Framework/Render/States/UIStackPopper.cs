using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Lets a button lead back from a state that a <see cref="UIStatePusher"/> opened.</summary>
public sealed class UIStackPopper : Component
{
    public void Pop() => UIStateManager.Instance.PopState();
}
