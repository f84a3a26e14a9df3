/*
 * Ties a button's click to the popup that offers lives, subscribed only while the component is
 * enabled.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Screens;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Lets the button on its object offer lives, unless they are full.</summary>
public sealed class LivesViewButton : Component
{
    public void OnClick()
    {
        if (!LivesManager.Instance.CanRefill)
            return;
        // The parameter is written before the state is entered, so it is already set when the
        // popup opens.
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(BuyLivesPopup.IsLivesButtonClicked, true);
        UIStatesDbConstants.MainAddLives!.Enter();
    }

    protected override void OnEnabled() => SceneObject.GetComponent<Button>()!.Clicked.Add(OnClick);

    /// <summary>
    /// Tolerates a button that is already gone.
    /// </summary>
    protected override void OnDisabled() => SceneObject.GetComponent<Button>()?.Clicked.Remove(OnClick);
}
