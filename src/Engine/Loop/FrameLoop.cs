using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Loop;

/// <summary>
/// The frame as a tree of stages that is read and written whole. A change made while a frame runs takes effect in
/// the next one.
/// </summary>
public sealed class FrameLoop
{
    private Action[] m_callbacks = [];
    private IReadOnlyList<LoopStage> m_stages = [];

    public IReadOnlyList<LoopStage> Stages
    {
        get => m_stages;
        set
        {
            m_stages = value;
            List<Action> callbacks = [];
            Flatten(value, callbacks);
            m_callbacks = [.. callbacks];
        }
    }

    /// <summary>Runs every stage once. A failing stage is logged and the frame goes on.</summary>
    public void RunFrame()
    {
        foreach (Action callback in m_callbacks)
        {
            try
            {
                callback();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }

    private static void Flatten(IReadOnlyList<LoopStage> stages, List<Action> callbacks)
    {
        foreach (LoopStage stage in stages)
        {
            if (stage.Callback is not null)
                callbacks.Add(stage.Callback);
            Flatten(stage.Stages, callbacks);
        }
    }
}
