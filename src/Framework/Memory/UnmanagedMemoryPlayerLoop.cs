using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Memory;

/// <summary>Ends each frame's temporary memory in the next frame, before anything updates.</summary>
public static class UnmanagedMemoryPlayerLoop
{
    /// <summary>Called once after the engine started.</summary>
    public static void Begin()
    {
        FrameLoop loop = EngineHost.Current.Loop;
        List<LoopStage> stages = [.. loop.Stages];
        int update = stages.FindIndex(stage => stage.Id == typeof(EngineStages.Update));
        stages.Insert(update, new LoopStage(typeof(UnmanagedMemoryPlayerLoop), UnmanagedMemory.Tick));
        loop.Stages = stages;
    }
}
