/*
 * Shows the cauldron's button and the dark behind the brewing. A click swaps the overlay for a
 * background layer and hands that layer's image to StartBoosterExecution, which runs on without
 * being awaited. The layer stays on until PostUse turns it off, called directly or through Hide.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <summary>The cauldron needs no target, and is started by a button. The dark stays while it brews.</summary>
public sealed class CauldronPowerUpView : PowerUpHighlightView<CauldronPowerUpStateChangeEvent>
{
    private Canvas m_cauldronBackground = null!;
    /// <summary>
    /// Built fully transparent, so enabling its canvas darkens nothing by itself.
    /// </summary>
    private UiImage m_backgroundImage = null!;

    public Button UseButton { get; private set; } = null!;

    protected override bool YieldsToTutorials => false;

    /// <summary>A tap on the board puts it back too.</summary>
    public override void HideIfClickedOutside() => EventManager.Global.SendEvent(new NonSlotAreaClicked());

    public void OnUseButtonClicked()
    {
        // Null without a session or a PowerUpManager; the check below then logs an error and
        // leaves the view as it is.
        PowerUpDefinition? powerUp = GameSession.Current?.GetSystem<PowerUpManager>()?.Definitions[PowerUp_Cauldron.BarIndex];
        if (powerUp is not PowerUp_Cauldron cauldron)
        {
            EngineLog.Error($"The bar has {powerUp} in the place of the cauldron.", this);
            return;
        }

        // The background is a layer of its own, so it can stay while the overlay is off.
        OverlayCanvas.SceneObject.SetActive(false);
        m_cauldronBackground.Enabled = true;
        cauldron.StartBoosterExecution(this, m_backgroundImage).Forget();
    }

    public void PostUse() => m_cauldronBackground.Enabled = false;

    public override void Hide(bool instant)
    {
        base.Hide(instant);
        // Hiding in the middle of the brewing has to take the dark away too.
        PostUse();
    }

    protected override void BuildOwnParts()
    {
        UseButton = AddUseButton("Brew!", OnUseButtonClicked);
        m_cauldronBackground = AddLayer("Fumes", BoardOrder.Fumes);
        m_backgroundImage = m_cauldronBackground.Transform.AddImage("hud/halo", Vector2.Zero, new Vector2(2400f));
        m_backgroundImage.Color = Color.FromHex("#a45cff").WithAlpha(0f);
        // Taps go through the picture, which would otherwise catch them across its 2400 units.
        m_backgroundImage.IsPointerTarget = false;
        m_backgroundImage.Material = HighlightMaterials.Dark;
    }

    protected override void OnCreated() => BoardScene.Container.Bind(this);
}
