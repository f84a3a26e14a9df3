using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.PowerUps;

/// <summary>The zeppelin needs no target, and is started by a button. The dark stays while it flies.</summary>
public sealed class ZeplinPowerUpView : PowerUpHighlightView<ZeplinPowerUpStateChangeEvent>
{
    public Button UseButton { get; private set; } = null!;

    protected override bool YieldsToTutorials => false;

    public void OnUseButtonClicked()
    {
        if (GameSession.Current?.GetSystem<PowerUpManager>()?.ActivePowerUp is not PowerUp_Zeplin zeplin)
            return;
        OverlayCanvas.SceneObject.SetActive(false);
        zeplin.Play();
    }

    protected override void BuildOwnParts() => UseButton = AddUseButton("Fly!", OnUseButtonClicked);

    protected override void OnCreated() => BoardScene.Container.Bind(this);
}
