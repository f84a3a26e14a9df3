/*
 * Runs the bar of power-ups for one session. A click goes through OnClickPowerUp, which cancels
 * the active power-up, warns, offers a purchase or begins a use. OnActionExecuted then books the
 * use and its cost, and OnEndExecute puts the tool back. Two fields carry the state between these
 * calls: m_activePowerUp, set by Begin and cleared by PutBack, and m_canCancel, which is false
 * from the moment a use is locked or counted until PutBack. The view exists from
 * ResolveDependencies to DisposeInternal, so calls that reach it belong between the two.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <summary>Decides what a click on the bar does and what a use costs. One power-up is at work at a time.</summary>
[Before<MultiLevelProppelerPriorityComponentManager>("which forgets the targets that a zeppelin gives back when the session ends")]
public sealed partial class PowerUpManager : GameSystem<PowerUpManager>, IPowerUpButtonClickHandler, IEventHandler<WinConditionsSatisfiedEvent>
{
    private const float WarningHeight = 0.6f;
    private const int WarningFontSize = 55;

    [Designer]
    private IntVariable m_gold = null!;

    /// <summary>In the order of the bar. The place here is a power-up's index everywhere.</summary>
    [Designer]
    private PowerUpDefinition[] m_powerUpDefinitions = [];

    /// <summary>
    /// Holds for the whole bar, but GetMode replaces it with AlwaysLocked where the level has a
    /// matching flag.
    /// </summary>
    [Designer]
    private PowerUpMode m_mode = PowerUpMode.AlwaysAvailable;

    private PowerUpView m_view = null!;
    private PowerUpDefinition? m_activePowerUp;
    /// <summary>
    /// True while the active power-up may still be put back, and also while none is active.
    /// </summary>
    private bool m_canCancel;

    public IReadOnlyList<PowerUpDefinition> Definitions => m_powerUpDefinitions;

    /// <summary>The one that waits for its target or is at work.</summary>
    public PowerUpDefinition? ActivePowerUp => m_activePowerUp;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_view = sceneContainer.Resolve<PowerUpView>();
        foreach (PowerUpDefinition definition in m_powerUpDefinitions)
        {
            definition.SetOwnedCount(definition.OwnedCount);
            definition.Session = session;
            definition.Manager = this;
        }

        // A new array for each session, so charge that did not reach a full use is not carried
        // from level to level.
        m_charges = new float[m_chargeChains.Length];
        m_view.PrepareForSession(this, m_powerUpDefinitions, this);
        m_canCancel = true;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<WinConditionsSatisfiedEvent>(this);
        // Asks with all of PowerUpFlags, so a level that locks just one of those power-ups stops
        // the charging of all. A click asks with the power-up's own DisableFlag instead.
        if (GetMode(PowerUpFlags) == PowerUpMode.Charge)
            eventManager.AddListener<WillDestroyItemEvent>(this);
    }

    /// <param name="flags">Those of which one locks the power-up.</param>
    public PowerUpMode GetMode(LevelFlags flags) => Session.Level.ContainsAny(flags) ? PowerUpMode.AlwaysLocked : m_mode;

    /// <summary>Its place in the bar, or -1.</summary>
    public int IndexOf(PowerUpDefinition powerUp) => Array.IndexOf(m_powerUpDefinitions, powerUp);

    /// <summary>Whether a power-up is at work that can't be put back.</summary>
    public bool IsPowerUpActive() => !m_canCancel;

    /// <summary>The active power-up can't be put back any more.</summary>
    public void LockCurrentPowerUp() => m_canCancel = false;

    public void OnClickPowerUp(int i, Vector3 buttonPosition)
    {
        // IsInitialized has to be tested first, because the rest needs the session.
        if (!IsInitialized || !Session.StabilityManager.ReadyForAction)
            return;
        // Any button puts the active power-up back, not just its own, and the click does nothing
        // else. It comes before the test of InputEnabled, so this works while input is disabled.
        // Once m_canCancel is false the click is swallowed without effect.
        if (m_activePowerUp is not null)
        {
            CancelActivePowerUp();
            return;
        }

        if (!Session.InputManager.InputEnabled)
            return;

        // A press that began before a lesson's dark came up ends beneath it.
        if (Session.TutorialManager.ActiveTutorial is PowerUpTutorialBase lesson && lesson.PowerUpIndex != i)
            return;

        PowerUpDefinition powerUp = m_powerUpDefinitions[i];
        PowerUpMode mode = GetMode(powerUp.DisableFlag);
        if (mode == PowerUpMode.AlwaysLocked || powerUp.IsLocked)
            Warn(i, $"Unlocks at\nLevel {powerUp.UnlockLevel}!");
        else if (mode != PowerUpMode.AlwaysAvailable && !powerUp.IsAvailable)
            Offer(i, powerUp, mode, buttonPosition);
        else if (powerUp.CanBeginExecution())
            Begin(i, powerUp, buttonPosition);
        else
            Warn(i, powerUp.NotUsableWarning);
    }

    public void CancelActivePowerUp()
    {
        if (!m_canCancel || m_activePowerUp is not { } powerUp)
            return;
        // Tells the view of the cancellation before the tool ends, because PutBack reports
        // cancelled: false.
        m_view.UnsetSelection(IndexOf(powerUp), powerUp, cancelled: true);
        powerUp.EndExecute();
    }

    /// <summary>Counts the use and takes its cost.</summary>
    public void OnActionExecuted(PowerUpDefinition powerUp)
    {
        // From here on neither a click nor a won level can put the power-up back, so a use that is
        // paid for runs to its end. PutBack allows cancelling again.
        m_canCancel = false;
        PowerUpMode mode = GetMode(powerUp.DisableFlag);
        int index = IndexOf(powerUp);
        m_view.UnsetSelection(index, powerUp, cancelled: false);
        SendUsedEvent(powerUp, index);
        // A charged use comes off the count here, while a purchased one goes through Consume. In
        // AlwaysAvailable nothing is taken.
        if (mode == PowerUpMode.Charge)
            powerUp.AddCount(-1);
        else if (mode == PowerUpMode.Purchase)
            powerUp.Consume();
    }

    public void OnEndExecute(PowerUpDefinition powerUp)
    {
        // During disposal DisposeInternal calls PutBack itself.
        if (IsInitialized)
            PutBack(powerUp);
    }

    /// <summary>
    /// Just announces the use. The count and the cost are left to OnActionExecuted.
    /// </summary>
    public void SendUsedEvent(PowerUpDefinition definition, int index) => Session.EventManager.SendEvent(new PowerUpUsedEvent(definition, index));

    public void OnPowerUpPurchased(int index, int addCount)
    {
        // The cast turns a negative index into a huge number, so one comparison covers both ends:
        // -1 becomes 4294967295 and fails.
        if ((uint)index >= (uint)m_powerUpDefinitions.Length)
        {
            EngineLog.Error("PowerUp not found");
            return;
        }

        m_powerUpDefinitions[index].AddCount(addCount);
    }

    /// <summary>
    /// A definition that is not in the bar gives index -1, which the overload logs and ignores.
    /// </summary>
    public void OnPowerUpPurchased(PowerUpDefinition definition, int addCount) => OnPowerUpPurchased(IndexOf(definition), addCount);

    /// <summary>Buys one use without asking the player.</summary>
    [PublicAPI]
    public void TryBuyPowerUp(int i, PowerUpDefinition powerUp)
    {
        // The index serves the log and the notice, while the use goes to powerUp. That one must be
        // in the bar, since the gold is taken before its place is looked up. Gold equal to the
        // price is enough: 100 of 100 buys and leaves 0.
        int price = powerUp.PurchasePopUpDefinition.Price;
        if (m_gold.Value < price)
        {
            EngineLog.Info($"{i} Not enough currency {price}/{m_gold.Value}");
            m_view.NotifyNotEnoughCurrency(i, powerUp);
            return;
        }

        EngineLog.Info($"{i} Buy");
        m_gold.Value -= price;
        OnPowerUpPurchased(powerUp, 1);
    }

    /// <summary>
    /// Does not check the index, unlike OnPowerUpPurchased.
    /// </summary>
    public int GetPowerUpOwnedCount(int index) => m_powerUpDefinitions[index].OwnedCount;

    public void SetPowerUpOwnedCount(int i, int count)
    {
        m_powerUpDefinitions[i].SetOwnedCount(count);

        // A lesson has hidden it, and the count may be the same.
        RefreshPowerUpUI(i);
    }

    public void RefreshPowerUpUI(int index) => m_view.SetOwnedCount(index, GetPowerUpOwnedCount(index));

    public void RefreshAllPowerUpUIs()
    {
        for (int i = 0; i < m_powerUpDefinitions.Length; i++)
            RefreshPowerUpUI(i);
    }

    /// <summary>Items on their way to the goals can win the level while the player aims.</summary>
    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt) => CancelActivePowerUp();

    protected override void OnLoaded()
    {
        // FindIndex gives -1 for a bar without a cauldron, which is fine too. A wrong place is
        // logged, and loading goes on.
        int cauldron = Array.FindIndex(m_powerUpDefinitions, static definition => definition is PowerUp_Cauldron);
        if (cauldron is not (-1 or PowerUp_Cauldron.BarIndex))
            EngineLog.Error($"{this} has the cauldron at index {cauldron}, but it works only at {PowerUp_Cauldron.BarIndex}.", this);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Must come before the view is disposed, because PutBack still talks to it. PutBack is
        // called directly, as OnEndExecute skips it when the manager is no longer initialized.
        if (m_activePowerUp is { } powerUp)
        {
            powerUp.EndExecute();
            PutBack(powerUp);
        }

        // Undoes the true that PutBack has just set, so after the session CancelActivePowerUp does
        // nothing and IsPowerUpActive answers true.
        m_canCancel = false;
        Session.BoardViewManager.OverrideInputReceiver = null;
        foreach (PowerUpDefinition definition in m_powerUpDefinitions)
            definition.Dispose();
        m_view.Dispose();
        m_view = null!;
    }

    private static void Offer(int i, PowerUpDefinition powerUp, PowerUpMode mode, Vector3 buttonPosition)
    {
        // In Charge mode a click on an empty power-up ends here without a message, since its uses
        // are earned and not sold.
        if (mode != PowerUpMode.Purchase)
            return;
        // The data must be set before the event goes out: the purchase adds its uses to this
        // index, and the popup clicks the same button again when it closes after a purchase.
        powerUp.PurchasePopUpDefinition.SetData(i, buttonPosition);
        EventManager.Global.SendEvent(new TryBuyPowerUpEvent(powerUp.PurchasePopUpDefinition));
    }

    private void Begin(int i, PowerUpDefinition powerUp, Vector3 buttonPosition)
    {
        m_view.SetInProgress(i, true);
        Session.EventManager.SendEvent(new PowerUpClickedEvent(powerUp));
        powerUp.BeginExecute(buttonPosition);
        // Set after BeginExecute, so while that runs ActivePowerUp is still null and
        // CancelActivePowerUp finds nothing to cancel.
        m_activePowerUp = powerUp;
        m_view.SetSelection(i, powerUp, showLighting: true);
    }

    private void PutBack(PowerUpDefinition powerUp)
    {
        int index = IndexOf(powerUp);
        m_view.SetInProgress(index, false);
        powerUp.CancelSlotHighlight();
        // May run twice for the same power-up, so it clears the field just when it still names
        // this one.
        if (m_activePowerUp == powerUp)
            m_activePowerUp = null;
        m_view.UnsetSelection(index, powerUp, cancelled: false);
        m_canCancel = true;
    }

    private void Warn(int i, string text) =>
        DI.Resolve<WarningTextCanvas>().PlayWarningTextAnimation(
            m_view.GetChargePosition(i) + new Vector3(0f, WarningHeight, 0f), text, WarningFontSize, resetCanvasSorting: true);
}
