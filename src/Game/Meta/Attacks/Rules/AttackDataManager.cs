/*
 * Runs the attack meter, starts the manager, and stores its lists as JSON in the config. OnCreated
 * pays an old pot and loads both lists before it listens to events, then starts the heartbeat. In
 * meter mode it also joins each session's own event manager, where won levels add progress.
 * Opponents, recurring attackers and the pot go through Read, Write and Save; Write leaves the
 * disk to the caller, while Save writes it at once.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Tallbrook.Board.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

/// <summary>Keeps all that the save knows of attacks: who attacked the player, whom he attacks next, and what he has won.</summary>
public sealed partial class AttackDataManager : Component,
    IEventHandler<BuildingAttackedEvent>, IEventHandler<SagaSceneLoadedEvent>, IEventHandler<AttackProgressABStateRequest>,
    IEventHandler<AttackProgressAnimationRequest>, IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessEvent>
{
    public const int MaxAttackProgress = 3;

    /// <summary>In gold.</summary>
    public const int DefenseReward = 20;

    private const string ProgressKey = "attack_progress";
    /// <summary>
    /// Levels 1 and 2 leave the meter alone; level 3 is the first to fill it.
    /// </summary>
    private const int LastLevelWithoutProgress = 2;

    /// <summary>
    /// Without IncludeFields the serializer would skip public fields. Reading and writing share
    /// these options, so both see the same members.
    /// </summary>
    private static readonly JsonSerializerOptions s_json = new() { IncludeFields = true };

    /// <summary>Whether won levels fill a meter, instead of giving attacks that are counted.</summary>
    public static bool AttackProgressModeEnabled => Config.Get<bool>("attack_progress_mode_enabled");

    public static int AttackProgressUnclamped
    {
        get => Config.Get<int>(ProgressKey);
        set => Config.Set(ProgressKey, value);
    }

    public static int AttackProgressClamped => Math.Clamp(AttackProgressUnclamped, 0, MaxAttackProgress);

    public AttackRewardTables Tables { get; } = EngineHost.Current.Assets.Get<AttackRewardTables>("attacks/rewards");

    public static AttackDataManager Get() => DI.Resolve<AttackDataManager>();

    public static bool TryGet([NotNullWhen(true)] out AttackDataManager? manager) => DI.TryResolve(out manager);

    /// <summary>
    /// Counts on from the clamped value, so a full meter goes from 3 to 4 and then stays at 4
    /// however many levels follow.
    /// </summary>
    public static void AddAttackProgress() => AttackProgressUnclamped = AttackProgressClamped + 1;

    /// <summary>The caller writes the save.</summary>
    public static void ResetAllProgress()
    {
        foreach (string key in (string[])[OpponentsKey, SelectionKey, PotKey, RecurringKey, HeartbeatKey, AreaSave.SceneIndexKey])
            Config.Delete(key);
        foreach (City city in AttackManager.Cities)
            Config.Delete(AreaSave.RewardKey(city.Name));
    }

    public void OnEventReceived(ref AttackProgressABStateRequest evt) => evt.IsProgressEnabled = AttackProgressModeEnabled;

    public void OnEventReceived(ref AttackProgressAnimationRequest evt)
    {
        // The answer travels back in the ref event. Both values are given, since an overfull meter
        // reads 4 unclamped and 3 clamped.
        evt.ProgressUnclamped = AttackProgressUnclamped;
        evt.ProgressClamped = AttackProgressClamped;
        evt.MaxProgress = MaxAttackProgress;
    }

    public void OnEventReceived(ref SessionInitializedEvent evt)
    {
        // Levels report to the session's manager and not the global one, so this listener is added
        // anew for each session.
        if (AttackProgressModeEnabled)
            evt.Session.EventManager.AddListener<LevelSuccessEvent>(this);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        if (evt.CompletedLevel > LastLevelWithoutProgress)
            AddAttackProgress();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        // Comes before listening starts: the first loot of this run overwrites the saved pot.
        TryCollectUnclaimedRewards();
        LoadOpponents();
        m_recurringAttackers.AddRange(Read<List<RecurringAttackerData>>(RecurringKey) ?? []);

        // From here on events can arrive, and their handlers rely on the loaded lists.
        this.Listen<BuildingAttackedEvent>(Priority.Critical);
        this.Listen<SagaSceneLoadedEvent>(Priority.VeryLow);
        this.Listen<AttackProgressABStateRequest>(Priority.Critical);
        this.Listen<AttackProgressAnimationRequest>(Priority.Critical);
        this.Listen<SessionInitializedEvent>();
        // Its first step works out the hours since the last heartbeat, before a new one replaces
        // it.
        StartSessionTimeSave().Forget();
    }

    /// <summary>Null where nothing is saved. Damaged text is set aside, so that it troubles only one start.</summary>
    private static T? Read<T>(string key)
        where T : class
    {
        // Missing and empty text both count as nothing saved.
        if (Config.Get<string>(key) is not { Length: > 0 } json)
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(json, s_json);
        }
        catch (JsonException exception)
        {
            Log.Exception(new InvalidDataException($"What is saved as {key} can't be read", exception));
            // The copy is made before the key is deleted, and one disk write covers both. Later
            // damage under the same key replaces the copy.
            Config.Set($"{key}_damaged", json);
            Config.Delete(key);
            GlobalSave.SaveToDisk();
            return null;
        }
    }

    private static void Write<T>(string key, T value) => Config.Set(key, JsonSerializer.Serialize(value, s_json));

    /// <summary>
    /// For changes that have to be on the disk when the call returns.
    /// </summary>
    private static void Save<T>(string key, T value)
    {
        Write(key, value);
        GlobalSave.SaveToDisk();
    }
}
