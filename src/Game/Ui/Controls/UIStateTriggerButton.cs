using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>Lets the button on its object enter a state.</summary>
public sealed class UIStateTriggerButton : Component
{
    public UIState? State { get; set; }

    public void OnClick() => State!.Enter();

    protected override void OnCreated() => SceneObject.GetComponent<Button>()!.Clicked.Add(OnClick);
}
