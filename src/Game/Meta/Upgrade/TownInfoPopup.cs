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
        kit.ActionButton = kit.Body.AddFill(Color.Clear).SceneObject.AddComponent<Button>();
        RectTransform page = kit.Body.AddRect("Page", Vector2.Zero, Vector2.Zero);
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        page.AddRibbon(title, hue, new Vector2(0f, 700f));
        return page;
    }

    protected static LocalScaleAnimation AddStep(Transform page, string icon, string text, int index)
    {
        RectTransform row = page.AddFrame(new Vector2(PopupKit.Width, 320f), new Vector2(0f, 380f - (index * 370f)));
        row.AddIcon(icon, 210f, new Vector2(-320f, 6f));
        row.AddParagraph(text, TextLook.Heading, new Vector2(125f, 8f), 600f);
        return row.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            (a.Target, a.InValue, a.InDuration, a.InEase, a.InDelay) = (row, Vector3.One, 0.3f, JTEase.OutBack, index * 0.2f);
            (a.OutValue, a.OutDuration) = (Vector3.Zero, 0.15f);
        });
    }

    protected void Reveal(RectTransform page, AnimationBase[] steps)
    {
        m_revealAnimationGroup = page.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = steps);
        m_tapToContinue = TapToContinue.Add(page, "Tap to continue", new Vector2(0f, -760f));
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
