using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>
/// Steps that run one after the other, with a save after each: first those that the designer chose, then those that
/// joined while the game runs. A failing step is logged and the next one runs.
/// </summary>
public sealed class Sequence : DataAsset, IBlockSequence
{
    private readonly List<ISequence?> m_runtimeChildren = new(4);

    [Designer]
    private List<Sequence> m_children = [];

    private bool m_isCancelled;
    private int m_newestRun;

    public event Action? OnStart;

    public event Action? OnEnd;

    /// <summary>The steps in their order, each once. Those that join during a walk take part in it.</summary>
    public IEnumerable<ISequence> Children => WalkChildren().OfType<ISequence>().Where(child => child.Exists()).Distinct();

    /// <summary>The step stays until the object that it belongs to is destroyed.</summary>
    public void AddChildRuntime(ISequence sequence)
    {
        // A run may be walking the list, so what is gone leaves its place empty.
        for (int i = 0; i < m_runtimeChildren.Count; i++)
        {
            if (!m_runtimeChildren[i].Exists())
                m_runtimeChildren[i] = null;
        }

        m_runtimeChildren.Add(sequence);
    }

    public void AddChildRuntime(ActionSequenceDelegate action) => AddChildRuntime(new ActionSequence(action));

    /// <summary>Takes over from a run that is still at a step; that one ends with the step, and without <see cref="OnEnd"/>.</summary>
    public async Promise ExecuteSequenceAsync()
    {
        int run = ++m_newestRun;
        OnStart?.Invoke();
        m_isCancelled = false;
        foreach (ISequence child in Children)
        {
            try
            {
                if (child.CanExecuteSequence())
                {
                    await child.ExecuteSequenceAsync();
                    GlobalSave.SaveToDisk();
                }

                if (m_isCancelled && run == m_newestRun)
                    break;
            }
            catch (Exception exception)
            {
                Report("execute sequence", child, exception);
            }

            if (run != m_newestRun)
                return;
        }

        OnEnd?.Invoke();
    }

    /// <summary>Ends the run after the step that is under way, or if that fails, after the next one that doesn't.</summary>
    public void Cancel() => m_isCancelled = true;

    /// <summary>Takes <see cref="Cancel"/> back while that step is still under way.</summary>
    public void Resume() => m_isCancelled = false;

    public bool CanExecuteSequence() => Children.Any(CanExecute);

    /// <summary>Whether a step behind the given one can run; false for a step that isn't part of the sequence.</summary>
    public bool WillAnySequenceExecuteAfter(ISequence sequence) =>
        Children.SkipWhile(child => child != sequence).Skip(1).Any(CanExecute);

    public bool WillExecuteBlockAction() => WillBlock(Children);

    /// <summary>Whether a step behind the given one shows something that the player has to wait for.</summary>
    public bool WillExecuteBlockActionAfter(ISequence sequence) => WillBlock(Children.SkipWhile(child => child != sequence).Skip(1));

    /// <summary>Collects from every step, whether or not it could run now, and saves.</summary>
    public void CollectAllSequenceRewards()
    {
        foreach (IBlockSequence child in Children.OfType<IBlockSequence>())
        {
            try
            {
                child.CollectAllSequenceRewards();
            }
            catch (Exception exception)
            {
                Report("collect all sequence rewards", child, exception);
            }
        }

        GlobalSave.SaveToDisk();
    }

    private static bool CanExecute(ISequence child)
    {
        try
        {
            return child.CanExecuteSequence();
        }
        catch (Exception exception)
        {
            Report("check if sequence can be executed", child, exception);
            return false;
        }
    }

    private static bool WillBlock(IEnumerable<ISequence> steps)
    {
        foreach (IBlockSequence child in steps.OfType<IBlockSequence>())
        {
            try
            {
                if (child.WillExecuteBlockAction())
                    return true;
            }
            catch (Exception exception)
            {
                Report("check if sequence will execute block action", child, exception);
            }
        }

        return false;
    }

    private static void Report(string purpose, ISequence child, Exception exception) =>
        EngineLog.Exception(new InvalidOperationException($"Sequence: Failed to {purpose}: {child.Name}", exception));

    private IEnumerable<ISequence?> WalkChildren()
    {
        foreach (Sequence child in m_children)
            yield return child;
        for (int i = 0; i < m_runtimeChildren.Count; i++)
            yield return m_runtimeChildren[i];
    }
}
