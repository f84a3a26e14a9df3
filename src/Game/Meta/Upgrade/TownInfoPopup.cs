using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains a part of the town in steps that pop in. Then a tap anywhere leads back to the view that it was opened from.</summary>
public abstract class TownInfoPopup : Popup
{
    /// <summary>Names the parameter that keeps that view from opening afterwards.</summary>
    public const string IsFromTutorialKey = "IsFromTutorial";

    private AnimationGroup m_revealAnimationGroup = null!;
    private TapToContinue m_tapToContinue = null!;
    private bool m_isFromTutorial;

    protected static RectTransform AddPage(PopupKit kit, string title, Hue hue)
    {
        (kit.ActionButton, RectTransform page) = kit.Body.AddInfoPage(title, hue);
        kit.ActionButton.AnswersEscape = true;
        return page;
    }

    protected void Reveal(RectTransform page, AnimationBase[] steps) =>
        (m_revealAnimationGroup, m_tapToContinue) = page.AddInfoPrompt(ActionButton!, steps);

    protected abstract void ShowOwnView();

    protected override void OnShow()
    {
        base.OnShow();
        m_isFromTutorial = UIStateManager.TryGetParameter(IsFromTutorialKey, out bool isFromTutorial) && isFromTutorial;
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        m_tapToContinue.AnimateIn();
        m_revealAnimationGroup.AnimateIn();
    }

    protected override void OnActionButtonClicked() => OnExitPopupButtonClicked();

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        m_revealAnimationGroup.AnimateOut();
        m_tapToContinue.AnimateOut();
        if (!m_isFromTutorial)
            ShowOwnView();
    }
}
