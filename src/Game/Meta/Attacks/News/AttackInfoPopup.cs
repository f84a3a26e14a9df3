/*
 * Builds a one-page popup on attacks and shields, and picks its opening step by the attack mode.
 * Add creates both variants of that step, and OnBeforeShow leaves one of them on.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains attacks and shields.</summary>
public sealed class AttackInfoPopup : TownInfoPopup
{
    private SceneObject m_abGroup1Visuals = null!;
    private SceneObject m_abGroup2Visuals = null!;

    internal static AttackInfoPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.OnStage(parent, "AttackInfoPopup");
        RectTransform page = AddPage(kit, "Attacks", Hue.Red);
        // The first two steps share the number 0 because they stand in for each other. Their
        // places in this array matter: the initialiser below takes them by index.
        AnimationBase[] steps =
        [
            page.AddInfoStep("ui/attack", "Every win earns an attack and a shield.", 0),
            page.AddInfoStep("ui/attack", "Win levels to fill the attack meter and earn shields.", 0),
            page.AddInfoStep("ui/chest_wood", "Hit other cities for gold, tickets and chests.", 1),
            page.AddInfoStep("ui/shield", "Shields can save your buildings and unspent tickets.", 2),
        ];
        return kit.Finish<AttackInfoPopup>(p =>
        {
            p.Reveal(page, steps);
            p.m_abGroup1Visuals = steps[0].SceneObject;
            p.m_abGroup2Visuals = steps[1].SceneObject;
        });
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        // Chosen at each showing rather than in Add, so a mode that changes after the popup was
        // built still gets its own text.
        m_abGroup1Visuals.SetActive(!AttackDataManager.AttackProgressModeEnabled);
        m_abGroup2Visuals.SetActive(AttackDataManager.AttackProgressModeEnabled);
    }

    /// <summary>
    /// The news hid itself when it opened this popup, so it needs the full opening, not a mere
    /// update of its list.
    /// </summary>
    protected override void ShowOwnView() => ReceivedAttacksView.Get().Show(isReset: false);
}
