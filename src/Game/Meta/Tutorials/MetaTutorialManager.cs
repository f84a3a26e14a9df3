/*
 * Decides when the town's tutorials run and keeps their progress in the saved configuration. The
 * home screen's sequence asks CanExecuteSequence and then awaits ExecuteSequenceAsync, which plays
 * the due tutorials one after another; dynamic ones are started in OnCreated to listen for their
 * own triggers. Events do the rest: a level win can demolish the target buildings, and a loaded
 * scene lets the tutorials validate what an earlier run left. Opponents for the attack tutorials
 * are loaded on request into m_tutorialTargets and dropped when the tutorial completes or is
 * called off.
 */
using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Runs the town's tutorials, as a step of the home screen's sequence or on their own triggers, and remembers which are done.</summary>
public sealed partial class MetaTutorialManager : Component, IMetaTutorials, IBlockSequence,
    IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessEvent>, IEventHandler<SagaSceneLoadedEvent>
{
    public const string TutorialJsonName = "MetaTutorialData";
    public const string RevengeOpponentId = "opponent1";
    public const string MultiplierOpponentId = "opponent2";

    /// <summary>Its win knocks down what the repair tutorial lets the player mend.</summary>
    private const int DemolitionLevel = 5;

    /// <summary>
    /// 2 * 60,000 = 120,000 ms: a tutorial opponent appears to have been created two minutes ago.
    /// </summary>
    private const long OpponentAgeMs = 2 * TimeSpan.MillisecondsPerMinute;

    /// <summary>
    /// Keyed by opponent id. LoadTutorialData fills it and OnTutorialComplete empties it.
    /// </summary>
    private readonly Dictionary<string, TutorialTargetData> m_tutorialTargets = [];
    private Sequence? m_sequence;

    public static IReadOnlyList<BuildingTutorialBase> Tutorials => MetaTutorialList.Default.Tutorials;

    /// <summary>What the player first upgrades, and later repairs.</summary>
    public static IEnumerable<BuildingDetails> TutorialTargetBuildings =>
        MetaTutorialList.Default.TargetBuildings.Select(name => MetaTutorialList.Default.TargetCity.Buildings.First(building => building.Name == name));

    /// <summary>Stays set between the repair tutorial and the revenge, while none is playing.</summary>
    public bool IsTutorialActive { get; set; }

    public bool CanSequenceContinue { get; set; } = true;

    public bool BlockButtonAttackButton { get; set; } = true;

    public bool IsAutoExit { get; set; }

    public static MetaTutorialManager Get() => DI.Resolve<MetaTutorialManager>();

    public static bool TryGet([NotNullWhen(true)] out MetaTutorialManager? manager) => DI.TryResolve(out manager);

    public static bool IsTutorialPlayed(MetaTutorialType type) => Config.Get<bool>(TutorialStateSave(type));

    public static void SetTutorialPlayed(MetaTutorialType type) => Save(TutorialStateSave(type), true);

    public static void ResetTutorialPlayed(MetaTutorialType type) => Save(TutorialStateSave(type), false);

    /// <summary>Whether the player has done something in it that can't be done again.</summary>
    public static bool DidStartTutorial(MetaTutorialType type) => Config.Get<bool>(TutorialStartedStateSave(type));

    public static void SetTutorialStarted(MetaTutorialType type) => Save(TutorialStartedStateSave(type), true);

    [PublicAPI]
    public static void ResetAllTutorials()
    {
        foreach (BuildingTutorialBase tutorial in Tutorials)
            ResetTutorialPlayed(tutorial.TutorialType);
    }

    [PublicAPI]
    public static void SetAllPlayed()
    {
        foreach (BuildingTutorialBase tutorial in Tutorials)
            tutorial.SetTutorialPlayed();
    }

    [PublicAPI]
    public static bool IsPlaying(MetaTutorialType type) => Tutorials.Any(tutorial => tutorial.IsPlaying && tutorial.TutorialType == type);

    public static void PrepareForRevengeTutorial() => DI.Resolve<ReceivedAttackButton>().RefreshVisuals();

    /// <summary>
    /// Reaching the level is enough: with a TutorialLevel of 5, a highest level of 5 gives true. If
    /// no tutorial has the type, the comparison is with null and gives false.
    /// </summary>
    public bool HasPassedTutorialLevel(MetaTutorialType type) =>
        Tutorials.FirstOrDefault(tutorial => tutorial.TutorialType == type)?.TutorialLevel <= UserInventory.Default.MaxReachedLevelValue;

    /// <summary>
    /// RevengeOpponentId is also the answer when no attack tutorial is playing.
    /// </summary>
    public string GetTutorialOpponentId() => FindPlayingAttack()?.TutorialType == MetaTutorialType.AttackMultiplier ? MultiplierOpponentId : RevengeOpponentId;

    public bool TryGetTutorialData(string opponentId, [NotNullWhen(true)] out TutorialTargetData? data)
    {
        // Loads on each call, so it works again after OnTutorialComplete and the creation date is
        // counted from now.
        LoadTutorialData();
        return m_tutorialTargets.TryGetValue(opponentId, out data);
    }

    public void OnTutorialComplete() => m_tutorialTargets.Clear();

    public void OnAttackCalledOff()
    {
        // With no attack tutorial playing, nothing is touched, and a running repair or upgrade
        // goes on.
        if (FindPlayingAttack() is not { } tutorial)
            return;
        // This also cuts off a PlayTutorialAsync hosted here, before it reaches the line that
        // clears IsPlaying.
        StopAllRoutines();
        Hide();
        tutorial.Abandon();
        OnTutorialComplete();
    }

    public bool CanExecuteSequence() => Tutorials.Any(tutorial => tutorial.CanStartTutorial());

    public bool WillExecuteBlockAction() => Tutorials.Any(tutorial => tutorial.WillBlockAction());

    public async Promise ExecuteSequenceAsync()
    {
        // Where is lazy, so CanStartTutorial is asked when the loop gets to a tutorial, after the
        // earlier ones have ended and saved their state.
        foreach (BuildingTutorialBase tutorial in Tutorials.Where(tutorial => !tutorial.IsDynamic && tutorial.CanStartTutorial()))
        {
            using ScreenHold hold = new ScreenHold().UnblockInput();
            // The first steps run inside this call and set IsPlaying, so the wait below can't end
            // before the tutorial has begun. The hold lasts until the wait is over.
            tutorial.PlayTutorial();
            await Promise.WaitUntil(() => !tutorial.IsPlaying);
        }
    }

    /// <summary>Tutorials hold no rewards.</summary>
    public void CollectAllSequenceRewards()
    {
    }

    public void OnEventReceived(ref SessionInitializedEvent evt) => evt.Session.EventManager.AddListener<LevelSuccessEvent>(this);

    /// <summary>
    /// The first win of a session ends the listening, whatever its level; the next
    /// SessionInitializedEvent starts it again. Only a win of level 5 with a BuildingManager at
    /// hand demolishes anything.
    /// </summary>
    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        GameSession.Current?.EventManager.RemoveListener<LevelSuccessEvent>(this);
        if (evt.CompletedLevel != DemolitionLevel || !DI.TryResolve<BuildingManager>(out BuildingManager? buildings))
            return;
        foreach (BuildingDetails building in TutorialTargetBuildings)
            buildings.DemolishBuilding(building);
    }

    public void OnEventReceived(ref SagaSceneLoadedEvent evt) => ValidateTutorials();

    /// <summary>
    /// The bindings come first, because a tutorial reaches this manager through DI, and dynamic
    /// ones may do so as soon as they are started below.
    /// </summary>
    protected override void OnCreated()
    {
        DI.Bind(this);
        DI.Bind<IMetaTutorials>(this);
        this.Listen<SessionInitializedEvent>();
        this.Listen<SagaSceneLoadedEvent>();
        Hide();
        m_sequence?.AddChildRuntime(this);
        foreach (BuildingTutorialBase tutorial in Tutorials.Where(tutorial => tutorial.IsDynamic))
            tutorial.TryStartDynamicTutorial();
    }

    /// <summary>
    /// Covers a city that was there before this component began to listen. Otherwise
    /// SagaSceneLoadedEvent does the work. Both can happen, so a tutorial's Validate must bear
    /// being run more than once.
    /// </summary>
    protected override void OnStart()
    {
        if (DI.TryResolve<BuildingManager>(out BuildingManager? buildings) && buildings.City is not null)
            ValidateTutorials();
    }

    /// <summary>
    /// Repair, for example, gives "meta_tutorial_Repair_played". The enum member's name is part of
    /// the key, so renaming it loses the saved state.
    /// </summary>
    private static string TutorialStateSave(MetaTutorialType type) => $"meta_tutorial_{type}_played";

    private static string TutorialStartedStateSave(MetaTutorialType type) => $"meta_tutorial_{type}_started";

    /// <summary>
    /// Written to disk at once, so that progress survives if the program ends in the middle of a
    /// tutorial.
    /// </summary>
    private static void Save(string key, bool value)
    {
        Config.Set(key, value);
        GlobalSave.SaveToDisk();
    }

    private static AttackTutorialBase? FindPlayingAttack() => Tutorials.OfType<AttackTutorialBase>().FirstOrDefault(tutorial => tutorial.IsPlaying);

    private static void ValidateTutorials()
    {
        foreach (BuildingTutorialBase tutorial in Tutorials)
            tutorial.Validate();
    }

    private void LoadTutorialData()
    {
        // Missing data and an empty list are treated alike: an error is logged and the dictionary
        // stays as it was, so a lookup in an empty one fails.
        if (!EngineHost.Current.Assets.TryGet($"attacks/{TutorialJsonName}", out MetaTutorialData? data) || data.Targets.Length == 0)
        {
            Log.Error($"Tutorial data not found: {TutorialJsonName}");
            return;
        }

        foreach (TutorialTargetData target in data.Targets)
        {
            // The with expression makes a copy, so the date in the loaded asset stays unchanged.
            OpponentData opponent = target.Opponent with { CreationDateMs = TimeUtility.UnixMilliseconds - OpponentAgeMs };
            // Assigning by key replaces an older entry, so loading again doesn't throw; of two
            // targets with the same id the later one counts.
            m_tutorialTargets[opponent.Id] = new TutorialTargetData { Opponent = opponent, Rewards = target.Rewards };
        }
    }
}
