using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <summary>Loads the boosters at the start of the game, and turns rewards and purchases into their free time.</summary>
public sealed class PreLevelBoosterService : Service<PreLevelBoosterService>, IInitializationBlocker, IEventHandler<TimedVariableAddEvent>
{
    private const float TestSeconds = 900f;

    /// <summary>What was granted before the boosters were loaded.</summary>
    private readonly List<(TimedVariableType Type, float Seconds)> m_earlyGrants = [];

    /// <summary>Carries a type of reward and its seconds.</summary>
    [Designer]
    private ActionAsset m_triggerPlbUnlimitedAction = null!;

    /// <summary>Carries a shop item.</summary>
    [Designer]
    private ActionAsset m_triggerUnlimitedWithVariableAction = null!;

    /// <summary>One for each of the definitions.</summary>
    [Designer]
    private TimedVariableType[] m_types = [];

    /// <summary>The names of their assets.</summary>
    [Designer]
    private string[] m_definitionsRefs = [];

    [Designer]
    private TimedToVariable[] m_timedVariables = [];

    private PreLevelBoosterDefinition?[]? m_definitions;
    private int m_openLoads;

    /// <summary>A definition that fails to load doesn't hold the game back.</summary>
    public bool GetInitDoneAndReady() => m_definitions is not null && m_openLoads == 0;

    public PreLevelBoosterDefinition? GetDefinition(TimedVariableType type) => m_definitions?.ElementAtOrDefault(Array.IndexOf(m_types, type));

    /// <summary>Which booster a shop item makes free when it names the variable.</summary>
    public bool TryGetTimedVariableType(string variableName, out TimedVariableType type)
    {
        int index = Array.FindIndex(m_timedVariables, entry => entry.Variable == variableName);
        type = index >= 0 ? m_timedVariables[index].TimedVariableType : TimedVariableType.Lives;
        return index >= 0;
    }

    /// <summary>The time goes by while the game is closed too.</summary>
    public void AddTimeSeconds(TimedVariableType type, float seconds)
    {
        if (!GetInitDoneAndReady())
        {
            m_earlyGrants.Add((type, seconds));
        }
        else if (GetDefinition(type) is { } definition)
        {
            CountdownManager.Instance.AddOrCreateCountdown(
                definition.CountdownKey, TimeUtility.SecToMs(seconds), isPersistent: true, includeOfflineTime: true);
        }
        else
        {
            EngineLog.Error($"No definition found for timed variable type {type}", this);
        }
    }

    /// <summary>Makes light balls free for a quarter of an hour, to try it out.</summary>
    [PublicAPI]
    public void Test1() => EventManager.Global.SendEvent(new TimedVariableAddEvent(TimedVariableType.PLB3, TestSeconds));

    public void OnEventReceived(ref TimedVariableAddEvent evt) => AddTimeSeconds(evt.Type, evt.Duration);

    protected override void OnCreate()
    {
        base.OnCreate();
        InitializationBlockers.AddBlocker(this);
        EventManager.Global.AddListener<TimedVariableAddEvent>(this);
        m_triggerPlbUnlimitedAction.OnExecuted.Add(GrantReward);
        m_triggerUnlimitedWithVariableAction.OnExecuted.Add(GrantShopItem);

        m_definitions = new PreLevelBoosterDefinition?[m_definitionsRefs.Length];
        m_openLoads = m_definitions.Length;
        foreach ((int index, string name) in m_definitionsRefs.Index())
            EngineHost.Current.Assets.LoadLater<PreLevelBoosterDefinition>(name).Completed += request => OnLoadCompleted(index, request);
    }

    private void OnLoadCompleted(int index, AssetRequest<PreLevelBoosterDefinition> request)
    {
        m_definitions![index] = request.Result;
        if (request.Failure is { } failure)
            LogException(failure);
        if (--m_openLoads == 0)
            OnDefinitionsLoaded();
    }

    private void OnDefinitionsLoaded()
    {
        foreach ((TimedVariableType type, float seconds) in m_earlyGrants)
            AddTimeSeconds(type, seconds);
        m_earlyGrants.Clear();
    }

    private void GrantReward(object argument)
    {
        (RewardType reward, int seconds) = ((RewardType, int))argument;
        TimedVariableType type = reward switch
        {
            RewardType.LivesUnlimited => TimedVariableType.Lives,
            RewardType.RocketUnlimited => TimedVariableType.PLB1,
            RewardType.TNTUnlimited => TimedVariableType.PLB2,
            RewardType.LightballUnlimited => TimedVariableType.PLB3,
            _ => throw new ArgumentOutOfRangeException(nameof(argument), $"Unknown reward type {reward}"),
        };
        AddTimeSeconds(type, seconds);
    }

    private void GrantShopItem(object argument)
    {
        foreach (ShopGroupData group in ((ShopItem)argument).Groups ?? [])
        {
            foreach (ShopVariableWrapper key in group.Keys ?? [])
            {
                if (TryGetTimedVariableType(key.Key, out TimedVariableType type))
                    AddTimeSeconds(type, group.Amount);
            }
        }
    }
}

/// <summary>Which booster is made free by what a shop item adds to a variable.</summary>
[Designer]
public struct TimedToVariable
{
    public string Variable;
    public TimedVariableType TimedVariableType;
}
