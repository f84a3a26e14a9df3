using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Flow;

/// <summary>Counts what the player has to collect. Items count for the goal of their chain, whichever chain that is.</summary>
public sealed partial class WinConditionManager :
    GameSystem<WinConditionManager>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>
{
    private const int MostRequired = 1000;

    private readonly List<LevelGoalV2> m_targets = new(LevelV2.MaxGoals);

    /// <summary>How many items are still to be collected, by the goals' places.</summary>
    private readonly int[] m_counters = new int[LevelV2.MaxGoals];

    /// <summary>How many items of the goals exist or will come by themselves.</summary>
    private readonly int[] m_aliveCounters = new int[LevelV2.MaxGoals];

    /// <summary>How many items that can't be collected yet there are of each goal chain.</summary>
    private readonly Dictionary<int, int> m_lateActivatedGoals = [];
    private readonly HashSet<int> m_countedItems = new(128);
    [Designer]
    private IntVariable? m_skinIndexVariable;

    private GoalViewManager m_view = null!;
    private ParticleSystemManager m_particles = null!;

    /// <summary>The goals that the level began with.</summary>
    private int m_initialGoalCount;
    private bool m_areGoalsPrepared;
    private bool m_areConditionsDone;
    private bool m_hasFailed;

    /// <summary>The level's goals by their places in the row. Those that came later have a count of 0.</summary>
    public IReadOnlyList<LevelGoalV2> Targets => m_targets;

    /// <summary>How many items each goal still needs.</summary>
    public ReadOnlySpan<int> Counters => m_counters.AsSpan(0, m_targets.Count);

    public GoalViewManager GoalViewManager => m_view;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_particles = boardContainer.Resolve<ParticleSystemManager>();
        m_goalCollectData = boardContainer.Resolve<MatchManager>().GoalCollectData;
        m_view = sceneContainer.Resolve<GoalViewManager>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.VeryLow);
        eventManager.AddListener<InitializationCompletedEvent>(this, Priority.Last);
        eventManager.AddListener<ItemCreatedEvent>(this);
        // Before the graphic goes with its item.
        eventManager.AddListener<ItemDestroyedEvent>(this, Priority.Critical);
        eventManager.AddListener<LevelFailEvent>(this, Priority.High);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this, Priority.VeryLow);
        eventManager.AddListener<GoalItemToRewardEvent>(this);
    }

    [PublicAPI]
    public bool IsGoal(int chainId) => TryGetItemIndex(chainId, out _);

    public bool IsIncompleteGoal(int chainId) => TryGetItemIndex(chainId, out int index) && m_counters[index] > 0;

    [PublicAPI]
    public bool IsCompletedGoal(int chainId) => TryGetItemIndex(chainId, out int index) && m_counters[index] < 1;

    /// <inheritdoc cref="IsIncompleteGoal"/>
    public bool HasSlotForGoal(int chainId) => IsIncompleteGoal(chainId);

    /// <returns>0 for a chain that is no goal.</returns>
    public int GetItemIndex(int chainId) => TryGetItemIndex(chainId, out int index) ? index : 0;

    public bool TryGetItemIndex(int chainId, out int index)
    {
        index = IndexOf(LevelGoalsHelper.GetGoalChainId(chainId));
        return index >= 0;
    }

    /// <summary>The goal's place in the row, which gets it if need be. -1 if the row is full.</summary>
    public int GetOrAllocateIndex(int chainId, GoalFlags flags)
    {
        if (!Session.ItemDatabase.TryGetItemChain(chainId, out _))
            EngineLog.Error($"GetOrCreate goal index: chain not found. {chainId}");
        if (TryGetItemIndex(chainId, out int index))
            return index;
        if (m_targets.Count == LevelV2.MaxGoals)
        {
            EngineLog.Exception(new InvalidOperationException($" {LevelV2.MaxGoals} goals limit reached"), this);
            return -1;
        }

        index = m_targets.Count;
        m_targets.Add(new LevelGoalV2(LevelGoalsHelper.GetGoalChainId(chainId), Count: 0, flags));
        m_counters[index] = m_aliveCounters[index] = 0;
        return index;
    }

    /// <summary>How many are still to be collected. After a change call <see cref="UpdateGoalView"/> and <see cref="OnGoalAdded"/>.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The row has no such place.</exception>
    public ref int GetCounter(int index)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)m_targets.Count, nameof(index));
        return ref m_counters[index];
    }

    /// <summary>How many more are needed than there are.</summary>
    /// <exception cref="InvalidOperationException">The chain is no goal.</exception>
    [PublicAPI]
    public int GetCountRequired(int chainId) => TryGetItemIndex(chainId, out int index)
        ? Math.Clamp(m_counters[index] - m_aliveCounters[index], 0, MostRequired)
        : throw new InvalidOperationException("Chain id is not a goal");

    /// <summary>Counts one item.</summary>
    /// <param name="gHandle">Flies to the goal if it is valid. The goal releases it in any case.</param>
    public void TryCompleteGoal(int chainId, GraphicHandle gHandle = default, bool showShake = true, bool showShine = true)
    {
        if (m_areConditionsDone || m_hasFailed || !TryGetItemIndex(chainId, out int index) || m_counters[index] < 1)
        {
            Session.GraphicManager.ReleaseGraphic(gHandle);
            return;
        }

        m_counters[index]--;
        if (m_counters[index] == 0)
        {
            Session.EventManager.SendEvent(new GoalCompletedEvent(m_targets[index].ChainId, m_targets[index].Flags));
            CheckAllConditions();
        }

        if (gHandle.IsValid)
        {
            AnimateTowardsCounter(gHandle, index, showShake, showShine).Forget();
            return;
        }

        ShowCounter(index);
        ShowGoalVfx(index, showShake, showShine);
    }

    /// <summary>Keeps the level open for items that can't be collected yet.</summary>
    /// <returns>Whether it is the first one of its goal.</returns>
    public bool TryCreateLateActivatedGoal(int chainId, GoalFlags flags)
    {
        int goalChain = LevelGoalsHelper.GetGoalChainId(chainId);
        int count = m_lateActivatedGoals.GetValueOrDefault(goalChain);
        m_lateActivatedGoals[goalChain] = count + 1;
        if (count > 0)
            return false;
        GetOrAllocateIndex(goalChain, flags);
        UpdateGoalView();
        return true;
    }

    /// <summary>The items can be collected from now on.</summary>
    public void TryRemoveLateActivatedGoal(int chainId)
    {
        int goalChain = LevelGoalsHelper.GetGoalChainId(chainId);
        if (!m_lateActivatedGoals.TryGetValue(goalChain, out int count))
            return;
        if (count > 1)
        {
            m_lateActivatedGoals[goalChain] = count - 1;
            return;
        }

        m_lateActivatedGoals.Remove(goalChain);
        CheckAllConditions();
    }

    public bool IsLateActivatedGoal(int chainId) => m_lateActivatedGoals.ContainsKey(chainId);

    public void UpdateGoalView()
    {
        KillSquashes();
        m_view.SetGoalCount(m_targets.Count);
        for (int i = 0; i < m_targets.Count; i++)
        {
            m_view.SetIcon(i, FindIcon(m_targets[i].ChainId));
            ShowCounter(i);
        }
    }

    /// <summary>The level has something to collect again.</summary>
    public void OnGoalAdded() => Session.CompletionManager.SetGoalsDone(false);

    /// <summary>Wins the level.</summary>
    public void SetAllConditionsSatisfied()
    {
        m_lateActivatedGoals.Clear();
        Array.Clear(m_counters);
        CheckAllConditions();
    }

    public bool GetGoalsCompleted() => m_lateActivatedGoals.Count == 0 && !Counters.ContainsAnyInRange(1, int.MaxValue);

    /// <summary>Wins the level if nothing is left to collect. Each call that finds it so tells everybody again.</summary>
    public bool CheckAllConditions()
    {
        if (!GetGoalsCompleted())
            return false;
        m_areConditionsDone = true;
        Log.Message("LEVEL DONE!");
        Log.Breadcrumb("Goals done");
        GameSession session = Session;
        EventManager.Global.SendEvent(new WinConditionsSatisfiedEvent());
        if (session.IsCurrent)
            session.EventManager.SendEvent(new WinConditionsSatisfiedEvent());
        if (session.IsCurrent)
            session.CompletionManager.SetGoalsDone(true);
        return true;
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        PrepareGoals();
        m_areGoalsPrepared = true;
    }

    /// <summary>Counts the goal items that the board began with.</summary>
    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        for (int slot = 0; slot < SlotCount; slot++)
        {
            foreach (Item item in Session.BoardManager.GetSlotItems(slot))
            {
                if (Session.Level.AsksFor(item.Chain) && GetOrAllocateIndex(item.Chain, GoalFlags.None) is >= 0 and int index)
                    m_aliveCounters[index]++;
            }
        }

        NotifyReachedCounts();
    }

    public void OnEventReceived(ref ItemCreatedEvent evt)
    {
        if (!m_areGoalsPrepared || evt.IsInternal)
            return;
        int index = IndexOf(evt.Item.Chain);
        if (index < 0)
            return;
        m_aliveCounters[index] += evt.Item.Data.GoalCount;
        if (index < m_initialGoalCount && m_aliveCounters[index] == m_targets[index].Count)
            NotifyReachedCount(index);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt)
    {
        Item item = evt.Item;
        if (evt.IsInternal || !TryGetItemIndex(item.Chain, out int index) || m_counters[index] < 1)
            return;
        if (!m_countedItems.Add(item.Id))
            HoldBack(item, evt.DestroyerId);
        else if (!TryCollect(item, index, evt.DestroyerId))
            Count(index, showShine: false);
    }

    public void OnEventReceived(ref LevelFailEvent evt) => m_hasFailed = true;

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt) => m_hasFailed = false;

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        KillSquashes();
        ForgetFlights();
        m_targets.Clear();
        m_lateActivatedGoals.Clear();
        m_countedItems.Clear();
    }

    private void PrepareGoals()
    {
        LevelV2 level = Session.Level;
        if (!level.Flags.HasFlag(LevelFlags.DontAutoCalculateGoals))
        {
            foreach (LevelGoalV2 goal in LevelGoalsHelper.CalculateGoals(level, Session.ItemDatabase))
            {
                if (GetOrAllocateIndex(goal.ChainId, goal.Flags) is not (>= 0 and int index))
                    continue;
                m_targets[index] = m_targets[index] with { Count = goal.Count };
                m_counters[index] = m_aliveCounters[index] = goal.Count;
            }

            foreach (LevelGoalV2 goal in LevelGoalsHelper.CalculateSpawnGoals(level, Session.ItemDatabase))
            {
                if (GetOrAllocateIndex(goal.ChainId, goal.Flags) is >= 0 and int index)
                    m_aliveCounters[index] = Math.Max(0, m_aliveCounters[index] - goal.Count);
            }
        }

        m_initialGoalCount = m_targets.Count;
        for (int i = 0; i < m_targets.Count; i++)
        {
            if (!Session.ItemDatabase.TryGetItemChain(m_targets[i].ChainId, out _))
                EngineLog.Error($"Goal: {m_targets[i].ChainId} - {m_counters[i]}, chain not found");
        }

        UpdateGoalView();
        NotifyReachedCounts();
    }

    /// <returns>-1 if the chain has no goal of its own.</returns>
    private int IndexOf(int chainId)
    {
        for (int i = 0; i < m_targets.Count; i++)
        {
            if (m_targets[i].ChainId == chainId)
                return i;
        }

        return -1;
    }

    private void NotifyReachedCounts()
    {
        for (int i = 0; i < m_targets.Count; i++)
        {
            if (m_aliveCounters[i] >= m_counters[i])
                NotifyReachedCount(i);
        }
    }

    private void NotifyReachedCount(int index) =>
        Session.EventManager.SendEvent(new GoalRequiredCountReachedEvent(m_targets[index].ChainId, m_targets[index].Flags));

    /// <summary>Counts an item that doesn't fly to its goal.</summary>
    private void Count(int index, bool showShine)
    {
        m_counters[index]--;
        ShowGoalVfx(index, showShake: true, showShine);
        ShowCounter(index);
        CheckAllConditions();
    }

    private void ShowCounter(int index) => m_view.SetCounter(index, m_counters[index], IsLateActivatedGoal(m_targets[index].ChainId));

    private Sprite FindIcon(int chainId)
    {
        Session.ItemDatabase.TryGetLevelOfChainSafe(chainId, 1, out ItemTemplate? template);
        return SkinCollection.GetSkin(template?.GoalIcon ?? template?.Icon, m_skinIndexVariable?.Value ?? 0).PlaceholderIfNull();
    }
}
