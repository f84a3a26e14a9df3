/*
 * Binds a card to a building, shows its level and price, and starts the paid work on a tap.
 * SetBuilding subscribes to the building's two activities and rents the level marks;
 * ResetAssignments undoes both. RefreshVisuals derives the whole look from the building, the veil
 * and m_animationPlaying, so callers change the state first and then refresh. A tap goes through
 * OnButtonClicked to ExecuteActionAsync, which changes the data at once and leaves the celebration
 * to AttackAnimationManager.
 */
using System.Collections;
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The card of one building in the upgrade view. A tap upgrades the building, or repairs it.</summary>
public sealed partial class BuildingInteractionButton : Component, IEventHandler<BuildingRepairedEvent>
{
    private readonly List<PoolObject> m_progressIndicators = [];
    private Building? m_building;
    private bool m_animationPlaying;
    private bool m_isVeiled;

    /// <summary>Raised when the player has paid for work on the building.</summary>
    public event Action<Building>? Paid;

    public Button Button => m_button;

    public HighlightableButton Highlightable { get; private set; } = null!;

    public void SetBuilding(Building building)
    {
        // Releases the subscriptions and marks of the previous building, so a card can be given
        // another one directly.
        ResetAssignments();
        m_building = building;
        m_animationPlaying = false;
        building.UpgradeActivity.OnExecute += OnActivityExecuted;
        building.RepairActivity.OnExecute += OnActivityExecuted;
        for (int i = 0; i < building.MaxLevel; i++)
        {
            PoolObject indicator = PrefabPool.Rent(m_progressIndicatorPrefab);
            m_progressIndicators.Add(indicator);
            indicator.Transform.SetParent(m_progressIndicatorsParent, keepWorldPlace: false);
            indicator.Transform.LocalScale = Vector3.One;
        }

        EngineHost.Current.Ui.Layout.Rebuild(m_progressIndicatorsParent);
        RefreshVisuals();
    }

    /// <summary>
    /// Does no harm on an empty card. The handlers must be removed before m_building is cleared,
    /// since it is the way to the activities.
    /// </summary>
    public void ResetAssignments()
    {
        m_building?.UpgradeActivity.OnExecute -= OnActivityExecuted;
        m_building?.RepairActivity.OnExecute -= OnActivityExecuted;
        m_building = null;
        m_progressIndicators.ForEach(PrefabPool.TryReturnInstance);
        m_progressIndicators.Clear();
        ShowIcon(null);
    }

    /// <param name="isVeiled">It can't be pressed, whatever its building needs.</param>
    public void SetVeiled(bool isVeiled)
    {
        m_isVeiled = isVeiled;
        RefreshVisuals();
    }

    public void RefreshVisuals()
    {
        if (m_building is not { } building)
            return;
        if (!DI.TryResolve<BuildingManager>(out BuildingManager? manager))
        {
            Log.Error("BuildingInteractionButton.RefreshVisuals: BuildingManager is null");
            return;
        }

        // A demolished building has a repair price even at its top level. An intact one at the top
        // shows the check mark instead.
        bool hasPrice = building.IsDemolished || !building.IsMaxLevel();
        // While some building is demolished, the cards of intact ones are blocked, so repairs come
        // before upgrades.
        m_inputBlockerImage.Enabled = m_isVeiled || (!building.IsDemolished && manager.HasDemolishedBuilding());
        m_fixHeader.SetActive(building.IsDemolished);
        SetInteractable(hasPrice && !m_inputBlockerImage.Enabled && !m_animationPlaying);
        // At level 2 of 5, the marks 0 and 1 are filled and 2 to 4 stay open.
        for (int i = 0; i < m_progressIndicators.Count; i++)
            m_progressIndicators[i].GetReference<BuildingStepIndicator>()!.SetCompleted(i < building.Level);
        m_priceTextParent.SceneObject.SetActive(hasPrice);
        m_completedImage.SetActive(!hasPrice);
        m_priceText.SetText(building.IsDemolished ? building.RepairActivity.GetRepairPrice() : building.UpgradeActivity.GetUpgradePrice());
        ShowIcon(AreaCatalog.Default.GetCity(building.Details.City)?.IconContainer.GetIcon(building));
    }

    [PublicAPI]
    public Promise WaitForAnimationEnd() => Promise.WaitUntil(() => !m_animationPlaying);

    public IEnumerator WaitForAnimationEndCoroutine()
    {
        while (m_animationPlaying)
            yield return null;
    }

    /// <summary>
    /// A repair can lift the block from the other cards. The repaired building's own card is left
    /// out, as the callback in ExecuteActionAsync refreshes it at the reveal.
    /// </summary>
    public void OnEventReceived(ref BuildingRepairedEvent evt)
    {
        if (evt.Building != m_building)
            RefreshVisuals();
    }

    protected override void OnCreated()
    {
        m_button.Clicked.Add(OnButtonClicked);
        m_priceTextParent.Clicked.Add(OnButtonClicked);
        this.Listen();
    }

    /// <summary>
    /// Refreshes whatever noRefresh says, so level and price on the card don't wait for the
    /// celebration.
    /// </summary>
    private void OnActivityExecuted(bool noRefresh) => RefreshVisuals();

    private void SetInteractable(bool isInteractable) => m_button.IsInteractable = m_priceTextParent.IsInteractable = isInteractable;

    /// <summary>
    /// Serves both the card and its price button. Tickets are checked first, so a player who lacks
    /// them gets the popup and not a tap without an answer.
    /// </summary>
    private void OnButtonClicked()
    {
        if (m_animationPlaying || m_building is not { } building)
            return;
        BuildingActivity activity = building.IsDemolished ? building.RepairActivity : building.UpgradeActivity;
        if (!activity.HasEnoughTickets())
            UIStatesDbConstants.NotEnoughTickets?.Enter();
        else if (activity.CanExecute())
            ExecuteActionAsync(building, isRepair: building.IsDemolished).Forget();
    }

    private async Promise ExecuteActionAsync(Building building, bool isRepair)
    {
        SetInteractable(false);
        // Set before the work is done, because a refresh caused by the activity would otherwise
        // make the card pressable again.
        m_animationPlaying = true;
        if (isRepair)
        {
            building.Repair(noRefresh: true);
            EventManager.Global.SendEvent(new BuildingRepairedEvent(building));
        }
        else
        {
            building.Upgrade(noRefresh: true);
        }

        // The building's data has changed by now, but its look hasn't.
        Paid?.Invoke(building);
        // The callback runs at the reveal, before the celebration ends. The card can be pressed
        // again from then on, which is how two celebrations of one building can overlap.
        await DI.Resolve<AttackAnimationManager>().PlayUpgradeOrRepairAnimation(building, isRepair, () =>
        {
            Kit.Play("town/built");
            m_animationPlaying = false;
            RefreshVisuals();
        });
    }
}
