using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Adds the framework's stages to the engine's frame and callbacks to these stages. A change made while a frame runs
/// takes effect in the next one. Main thread only.
/// </summary>
public static class PlayerLoopUtility
{
    private static readonly Dictionary<PlayerLoopInjectPoint, List<CustomLoopSystem>> s_customLoopsMap = [];

    /// <summary>Called once after the engine started, before anything else of the framework.</summary>
    public static void Initialize()
    {
        AddInjectedRootLoop(PlayerLoopInjectPoint.BeforeUpdate, typeof(EngineStages.Update), 0);
        AddInjectedRootLoop(PlayerLoopInjectPoint.AfterUpdate, typeof(EngineStages.Update), 1);
        AddInjectedRootLoop(PlayerLoopInjectPoint.AfterLateUpdate, typeof(EngineStages.LateUpdate), 1);
        AddInjectedRootLoop(PlayerLoopInjectPoint.FrameEnd, typeof(EngineStages.Finish), 1);
        StaticLifetimeUtility.RegisterDisposeCallback(s_customLoopsMap.Clear);
    }

    public static void AddCustomLoopSystem(
        Action update, Type systemType, PlayerLoopInjectPoint point, CustomLoopPriority priority) =>
        AddCustomLoopSystems([new CustomLoopSystem(point, systemType, update, priority)]);

    /// <summary>Callbacks of equal priority run in the order in which they were added.</summary>
    public static void AddCustomLoopSystems(IReadOnlyList<CustomLoopSystem> customSystems)
    {
        foreach (CustomLoopSystem system in customSystems)
            s_customLoopsMap[system.InjectPoint].Add(system);
        WriteStages();
    }

    /// <summary>Removes every callback that was added under this type.</summary>
    public static void RemoveCustomLoopSystem(Type type)
    {
        foreach (List<CustomLoopSystem> systems in s_customLoopsMap.Values)
            systems.RemoveAll(system => system.LoopType == type);
        WriteStages();
    }

    private static void AddInjectedRootLoop(PlayerLoopInjectPoint point, Type anchor, int offset)
    {
        s_customLoopsMap.Add(point, []);
        FrameLoop loop = EngineHost.Current.Loop;
        List<LoopStage> stages = [.. loop.Stages];
        stages.Insert(stages.FindIndex(stage => stage.Id == anchor) + offset, new LoopStage(GetInjectedLoopType(point)));
        loop.Stages = stages;
    }

    private static void WriteStages()
    {
        FrameLoop loop = EngineHost.Current.Loop;
        List<LoopStage> stages = [.. loop.Stages];
        foreach ((PlayerLoopInjectPoint point, List<CustomLoopSystem> systems) in s_customLoopsMap)
        {
            Type id = GetInjectedLoopType(point);
            stages[stages.FindIndex(stage => stage.Id == id)] = new LoopStage(
                id, Stages: [.. systems.OrderBy(system => system.Priority).Select(system => new LoopStage(system.LoopType, system.Callback))]);
        }

        loop.Stages = stages;
    }

    private static Type GetInjectedLoopType(PlayerLoopInjectPoint point) => point switch
    {
        PlayerLoopInjectPoint.BeforeUpdate => typeof(BeforeUpdate),
        PlayerLoopInjectPoint.AfterUpdate => typeof(AfterUpdate),
        PlayerLoopInjectPoint.AfterLateUpdate => typeof(AfterLateUpdate),
        PlayerLoopInjectPoint.FrameEnd => typeof(FrameEnd),
        _ => throw new ArgumentOutOfRangeException(nameof(point)),
    };

    /// <summary>Names the stage to others who place something around it.</summary>
    public sealed class BeforeUpdate;

    /// <inheritdoc cref="BeforeUpdate"/>
    public sealed class AfterUpdate;

    /// <inheritdoc cref="BeforeUpdate"/>
    public sealed class AfterLateUpdate;

    /// <inheritdoc cref="BeforeUpdate"/>
    public sealed class FrameEnd;
}
