using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Lays out a group at once when it is enabled, for code that reads places in the same frame.</summary>
public sealed class LayoutGroupForceUpdater : Component
{
    public LayoutGroup LayoutGroup { get; set; } = null!;

    protected override void OnEnabled() => EngineHost.Current.Ui.Layout.Rebuild(LayoutGroup.SceneObject.RectTransform);
}
