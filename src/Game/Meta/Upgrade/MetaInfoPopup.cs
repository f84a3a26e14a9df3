/*
 * Builds the town's explanation as three steps and gives them to TownInfoPopup, which reveals them
 * and handles the closing.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains how the town is built.</summary>
public sealed class MetaInfoPopup : TownInfoPopup
{
    internal static MetaInfoPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.OnStage(parent, "UpgradableInfoPopup");
        RectTransform page = AddPage(kit, "Build Tallbrook", Hue.Blue);
        kit.ExitButton = kit.Body.AddCloseButton().Pin(Alignment.TopRight, -90f, -90f);
        AnimationBase[] steps =
        [
            page.AddInfoStep("ui/ticket", "Win levels to earn tickets.", 0),
            page.AddInfoStep("ui/build", "Spend tickets to build up the city.", 1),
            page.AddInfoStep("ui/gift", "Finish an area for a gift, and open the next!", 2),
        ];
        // The second wording belongs to the ticket step, found here by its index 0, so a change in
        // the order of steps must be followed here. Inactive objects are searched too, in case the
        // step is switched off.
        LeagueText.Add(steps[0].SceneObject.GetComponentInChildren<UiText>(includeInactive: true)!, "Attack other cities to earn tickets.");
        return kit.Finish<MetaInfoPopup>(p => p.Reveal(page, steps));
    }

    /// <summary>
    /// Called by the base class on closing, unless the popup was opened from a tutorial.
    /// </summary>
    protected override void ShowOwnView() => DI.Resolve<UpgradeProgressView>().Show(true);
}
