using System.Collections;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>A tutorial that leads into the upgrade view, and there to one card after the other.</summary>
public abstract class UpgradeViewTutorialBase : BuildingTutorialBase
{
    protected static UpgradeProgressView View => DI.Resolve<UpgradeProgressView>();

    protected static IEnumerable<Building> Targets =>
        MetaTutorialManager.TutorialTargetBuildings.Select(details => DI.Resolve<BuildingManager>().GetBuilding(details.Order)).OfType<Building>();

    /// <summary>The player gets the rest of an interrupted tutorial for the tickets that he has.</summary>
    public override void Validate()
    {
        if (!WasInterrupted || !IsTutorialLevel())
            return;
        foreach (Building building in Targets)
        {
            if (FindWork(building) is { } work)
            {
                UserInventory.Default.Ticket -= Math.Min(work, UserInventory.Default.Ticket);
                Finish(building.Data!);
            }

            building.RefreshVisuals();
        }

        SetTutorialPlayed();
    }

    /// <returns>The price of what the tutorial wants done to the building; null if that isn't needed.</returns>
    protected abstract int? FindWork(Building building);

    protected abstract void Finish(BuildingDataSource building);

    protected IEnumerator LeadIntoView(TutorialText text, bool showLion)
    {
        UpgradeProgressButton entry = DI.Resolve<UpgradeProgressButton>();
        while (entry.LayoutAnimator is { IsAnimating: true })
            yield return null;
        entry.Highlightable.BringToFront();
        Manager.SetBgImageOpaque(MetaTutorialManager.DefaultDim);
        Manager.Show(entry.Highlightable.ArrowPosition, ArrowPointingDirection.Down, text, showLion);
        yield return entry.Highlightable.WaitForClickCoroutine(Manager);
        SendStepEvent();
        entry.Highlightable.SendToBack();

        // A view that was closed on its way in would never arrive.
        Manager.ShowEmpty();
        View.ShowOnly(null);
        yield return WaitUntil(static () => View.HasActivateAnimationCompleted);
    }

    protected IEnumerator LeadThroughCards()
    {
        foreach (Building building in Targets)
        {
            if (FindWork(building) is { } price)
            {
                // There is no way out of here to earn what is lacking.
                UserInventory.Default.Ticket = Math.Max(UserInventory.Default.Ticket, price);
                BuildingInteractionButton button = View.GetInteractableBuildingButton(building.Details);
                View.ShowOnly(button);
                HighlightableButton card = button.Highlightable;
                card.BringToFront();
                Manager.ShowArrow(card.ArrowPosition, ArrowPointingDirection.Down);
                yield return card.WaitForClickCoroutine(Manager);
                SendStepEvent();
                Manager.HideArrow();
                card.SendToBack();
            }

            SetTutorialStarted();
        }
    }
}
