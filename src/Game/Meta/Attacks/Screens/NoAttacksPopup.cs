/*
 * Tells the player that no attacks are left and leads on to the next level. Add builds both hints,
 * OnBeforeShow picks the one that fits the way attacks are earned, and the action button opens the
 * popup before a level.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Sends a player who can't attack to the next level.</summary>
public sealed class NoAttacksPopup : Popup
{
    /// <summary>
    /// Shown when attacks are counted; m_abGroup2Visuals takes its place when they are metered.
    /// </summary>
    private SceneObject m_abGroup1Visuals = null!;
    private SceneObject m_abGroup2Visuals = null!;

    internal static NoAttacksPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "NoAttacks", "No Attacks Left");
        kit.Body.AddScene("ui/otter_afraid").AddIcon("ui/attack", 320f);
        UiText counted = kit.Body.AddParagraph("Every level you win earns an attack!");
        UiText metered = kit.Body.AddParagraph("Win levels to fill the attack meter!");
        kit.AddActionButton("Play");
        return kit.Finish<NoAttacksPopup>(p =>
        {
            p.m_abGroup1Visuals = counted.SceneObject;
            p.m_abGroup2Visuals = metered.SceneObject;
        });
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        // Chosen at each showing, so a change of the mode is followed without building the popup
        // again.
        m_abGroup1Visuals.SetActive(!AttackDataManager.AttackProgressModeEnabled);
        m_abGroup2Visuals.SetActive(AttackDataManager.AttackProgressModeEnabled);
    }

    protected override void OnActionButtonClicked()
    {
        // Closes this popup before the next one is asked for.
        ExitPopup();
        PreLevelPopupEnterHelper.TryEnterPreLevelPopup(null);
    }
}
