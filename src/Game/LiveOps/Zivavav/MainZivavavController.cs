using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>
/// Owns the collecting event at home: which one is on, when it ends, and the show of what a won level has brought. As a step of the home
/// screen it shows what the result screen couldn't hand over, because the game was closed there.
/// </summary>
public sealed class MainZivavavController :
    WellDoneRewardSequence,
    IBlockSequence,
    IEventHandler<ZivavavCompletedEvent>,
    IEventHandler<ZivavavStartPopupShownEvent>,
    IEventHandler<ZivavavStepCompletedEvent>
{
    public const string ZivavavDataKey = "zivavav_events";
    public const string ResourcePath = "zivavav";
    public const string ActiveEventKey = "active_zivavav_event";

    private readonly ZivavavSettings m_settings = EngineHost.Current.Assets.Get<ZivavavSettings>("events/zivavav_settings");
    private ZivavavProgressAnimator m_zivavavBarAnimator = null!;
    private List<ZivavavEvent> m_events = [];

    public static DateTime Now => EngineHost.Current.Clock.LocalNow;

    public static string ActiveEventId
    {
        get => Config.Get(ActiveEventKey, "")!;
        private set => Config.Set(ActiveEventKey, value);
    }

    public ItemDatabase ItemDatabase { get; } = EngineHost.Current.Assets.Get<ItemDatabase>("items/board");

    public ZivavavEvent? ActiveEvent { get; private set; }

    public bool IsActive => ActiveEvent is not null;

    public bool IsStartPopupShown => ZivavavSave.StartPopupShown.Value;

    /// <summary>What the player has been shown and paid for.</summary>
    public int Progress => ZivavavSave.Progress.Value;

    /// <summary>The item that the active event collects.</summary>
    public ItemTemplate? Target =>
        ActiveEvent is { } active && ItemDatabase.TryGetItemTemplate(active.TargetTemplate, out ItemTemplate? template) ? template : null;

    private static int ProgressInGame => ZivavavSave.ProgressInGame.Value;

    /// <param name="strip">Where the bar stands.</param>
    public static MainZivavavController Add(Transform parent, Transform strip)
    {
        ZivavavProgressAnimator bar = ZivavavProgressAnimator.Add(strip, isInPopup: false);
        return new SceneObject("Collecting event", parent).AddComponent<MainZivavavController>(controller =>
        {
            controller.m_zivavavBarAnimator = bar;
            controller.RewardTypes = [LevelRewardType.Zivavav];
            controller.RewardTargets.Add(new(LevelRewardType.Zivavav, bar.ProgressBar.TargetImage.Transform));
        });
    }

    public bool HasEvent() => GetEvent() is not null;

    /// <summary>The first one that could start now.</summary>
    public ZivavavEvent? GetEvent() => m_events.Find(static definition =>
    {
        definition.GetEventDates(out DateTime start, out DateTime end);
        return !definition.IsPlayed() && start <= Now && Now <= end;
    });

    /// <summary>Shows the event's card. One that has run out while the player was at home makes way for the next.</summary>
    public void OpenCard()
    {
        EndIfShown();

        // While the bar of one that is over still fills, its card would be in the way of the next one's.
        if (IsActive ? !ActiveEvent.IsExpired() : HasEvent())
            UIStatesDbConstants.ZivavavStartPopup!.Enter();
    }

    public void SetFirstActiveEvent() => Activate(m_events.FirstOrDefault());

    public void ResetZivavavProgress() => ZivavavSave.Progress.Value = ZivavavSave.ProgressInGame.Value = 0;

    public void DeleteAllZivavavData()
    {
        Close();
        m_events.ForEach(static definition => definition.ResetPlayed());
    }

    public override bool CanExecuteSequence() => IsActive && Progress < ProgressInGame;

    public override bool WillExecuteBlockAction() => CanExecuteSequence() && ProgressInGame >= ActiveEvent.GetStep(Progress).EndProgress;

    public override async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        await base.ExecuteSequence(rewardType, root, rootText, animData);
        await ExecuteSequenceAsync();
    }

    public async Promise ExecuteSequenceAsync()
    {
        if (ActiveEvent is { } active)
            await m_zivavavBarAnimator.Animate(active, Progress, ProgressInGame);
    }

    public void OnEventReceived(ref ZivavavStartPopupShownEvent evt)
    {
        if (GetEvent() is not { } definition)
            return;
        Activate(definition);

        // A save may still hold what the last one ended with.
        ResetZivavavProgress();
        definition.SetPlayed();
        EventManager.Global.SendEvent(new ZivavavEventStartedEvent());
        ZivavavAnalyticsHelper.SendStartEvent(definition, definition.GetEnd() - Now);
    }

    public void OnEventReceived(ref ZivavavStepCompletedEvent evt)
    {
        if (ActiveEvent is { } active)
            ZivavavAnalyticsHelper.SendStepCompletedEvent(active, evt.Step, Target?.AnalyticsName ?? NorbelAnalytics.NULL_STR);
    }

    public void OnEventReceived(ref ZivavavCompletedEvent evt)
    {
        if (ActiveEvent is not { } active)
            return;
        if (evt.WasExpired)
            ZivavavAnalyticsHelper.SendTimeFinishedEvent(active, active.GetStep(Progress));
        else
            ZivavavAnalyticsHelper.SendCompletedEvent(active);
        Close();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DI.Bind(this);
        HomeSequence.Steps.AddChildRuntime(this);
        LoadEvents();
        this.Listen<ZivavavCompletedEvent>();
        this.Listen<ZivavavStartPopupShownEvent>();
        this.Listen<ZivavavStepCompletedEvent>();
        this.Listen<MainSequenceStartedEvent>(OnEnabled);
        this.Listen<PlayerReturnedEvent>(EndIfShown);
        // A win after its end brings nothing to the bar, which would have closed it.
        this.Listen<MainSequenceFinishedEvent>(EndIfOver);
    }

    /// <summary>Time may also run out in a level that brings nothing to show, or while the player is away. The next one's start is a step.</summary>
    protected override void OnEnabled()
    {
        if (!CanExecuteSequence() || !WellDoneRewardSequencePlayer.IsResultWaiting)
            EndIfOver();
    }

    protected override void OnStart() => ZivavavSave.Owed.GrantAll();

    protected override void OnDestroyed() => DI.Dispose<MainZivavavController>();

    private void LoadEvents()
    {
        m_events = ReadDefinitions();

        // The one that was on when the game was closed has yet to be paid and closed.
        m_events.RemoveAll(static definition => !definition.IsRecurring && definition.GetEnd() < Now && definition.Id != ActiveEventId);
        m_events.ForEach(static definition => definition.Prepare());
        TryFindActiveEvent();
        EventManager.Global.SendEvent(new ZivavavEventsLoadedEvent(m_events.Count > 0));
    }

    private List<ZivavavEvent> ReadDefinitions()
    {
        if (!m_settings.UseLocalData && Config.Get<string>(ZivavavDataKey) is { Length: > 0 } remote)
        {
            try
            {
                return ZivavavEvent.ParseList(remote);
            }
            catch (JsonException exception)
            {
                EngineLog.Error($"The value of {ZivavavDataKey} is refused, the shipped events serve: {exception.Message}", this);
            }
        }

        using StreamReader resource = new(typeof(ZivavavEvent).Assembly.GetManifestResourceStream(ResourcePath)!);
        return ZivavavEvent.ParseList(resource.ReadToEnd());
    }

    private void TryFindActiveEvent()
    {
        if (!IsStartPopupShown)
            return;
        ActiveEvent = m_events.Find(static definition => definition.Id == ActiveEventId);
        if (ActiveEvent is null)
        {
            // With the popup marked as shown, no event would ever start again.
            Close();
            return;
        }

        // The program may have died in a level, whose items don't count then.
        ZivavavSave.InLevel.GiveBack();

        // The definition may have become shorter.
        ZivavavSave.Progress.Value = Math.Clamp(Progress, 0, ActiveEvent.GetMaxProgress());
        ZivavavSave.ProgressInGame.Value = Math.Clamp(ProgressInGame, Progress, ActiveEvent.GetMaxProgress());
    }

    /// <summary>What a win has brought may still be running into the bar, which goes on with the event that it has begun with.</summary>
    private void EndIfShown()
    {
        if (!CanExecuteSequence())
            EndIfOver();
    }

    private void EndIfOver()
    {
        bool isFinished = !ActiveEvent.HasNextStep(Progress);
        if (ActiveEvent is not { } active || !(isFinished || active.IsExpired()))
            return;
        PayUnshownSteps(active);
        EventManager.Global.SendEvent(new ZivavavCompletedEvent(wasExpired: !isFinished));
    }

    /// <summary>Steps that were finished in time are paid, even if the game was closed before the bar could show them.</summary>
    private void PayUnshownSteps(ZivavavEvent active)
    {
        int won = ZivavavSave.InLevel.Kept;
        List<ZivavavStep> steps = active.Steps.FindAll(step => step.EndProgress > Progress && step.EndProgress <= won);
        if (steps.Count == 0)
            return;
        steps.ForEach(static step => EventManager.Global.SendEvent(new ZivavavStepCompletedEvent(step)));
        ZivavavSave.Progress.Value = won;
        RewardService.Instance.GiveRewards(steps.SelectMany(static step => step.Rewards));
    }

    private void Activate(ZivavavEvent? definition)
    {
        ActiveEvent = definition;
        ActiveEventId = definition?.Id ?? "";
    }

    private void Close()
    {
        Activate(null);
        ZivavavSave.StartPopupShown.Value = false;
        ResetZivavavProgress();
    }
}
