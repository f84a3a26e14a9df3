using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains attacks and shields.</summary>
public sealed class AttackInfoPopup : Popup
{
    private AnimationGroup m_revealAnimationGroup = null!;
    private TapToContinue m_tapToContinue = null!;
    private SceneObject m_abGroup1Visuals = null!;
    private SceneObject m_abGroup2Visuals = null!;
    private bool m_isFromTutorial;

    internal static AttackInfoPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.FullScreen(parent, "AttackInfoPopup");
        kit.ActionButton = kit.Body.AddFill(Color.Clear).SceneObject.AddComponent<Button>();
        RectTransform page = kit.Body.AddRect("Page", Vector2.Zero, Vector2.Zero);
        page.SceneObject.AddComponent<CanvasGroup>(g => g.BlocksPointer = false);
        page.AddRibbon("Attacks", Hue.Red, new Vector2(0f, 700f));
        AnimationBase[] steps =
        [
            MetaInfoPopup.AddStep(page, "ui/attack", "Every level you win earns an attack.", 0),
            MetaInfoPopup.AddStep(page, "ui/attack", "Win levels to fill the attack meter.", 0),
            MetaInfoPopup.AddStep(page, "ui/chest_wood", "Hit other towns for gold, tickets and chests.", 1),
            MetaInfoPopup.AddStep(page, "ui/shield", "Shields guard your own buildings.", 2),
        ];
        AnimationGroup reveal = page.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = steps);
        TapToContinue prompt = TapToContinue.Add(page, "Tap to continue", new Vector2(0f, -760f));
        return kit.Finish<AttackInfoPopup>(p =>
            (p.m_revealAnimationGroup, p.m_tapToContinue, p.m_abGroup1Visuals, p.m_abGroup2Visuals) = (reveal, prompt, steps[0].SceneObject, steps[1].SceneObject));
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        m_abGroup1Visuals.SetActive(!AttackDataManager.AttackProgressModeEnabled);
        m_abGroup2Visuals.SetActive(AttackDataManager.AttackProgressModeEnabled);
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_isFromTutorial = UIStateManager.TryGetParameter(MetaInfoPopup.IsFromTutorialKey, out bool isFromTutorial) && isFromTutorial;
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
        if (!m_isFromTutorial)
            ReceivedAttacksView.Get().Show(isReset: false);
        m_revealAnimationGroup.AnimateOut();
        m_tapToContinue.AnimateOut();
    }
}
