using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains a part of the town in steps that pop in. A tap anywhere leads back to the view that it was opened from.</summary>
public abstract class TownInfoPopup : Popup
{
    /// <summary>Names the parameter that keeps that view from opening afterwards.</summary>
    public const string IsFromTutorialKey = "IsFromTutorial";

    private AnimationGroup m_revealAnimationGroup = null!;
    private TapToContinue m_tapToContinue = null!;
    private bool m_isFromTutorial;

    protected static RectTransform AddPage(PopupKit kit, string title, Hue hue)
    {
        kit.ActionButton = kit.Body.AddFill(Color.Clear).SceneObject.AddComponent<Button>(b => b.AnswersEscape = b.IsAimedAt = true);
        RectTransform page = kit.Body.AddRect("Page", Vector2.Zero, Vector2.Zero);
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        page.AddInfoTitle(title, hue);
        return page;
    }

    protected void Reveal(RectTransform page, AnimationBase[] steps)
    {
        m_revealAnimationGroup = page.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = steps);
        m_tapToContinue = page.AddInfoPrompt();
    }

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
