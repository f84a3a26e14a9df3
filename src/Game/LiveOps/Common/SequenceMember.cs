using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>
/// Steps of the home screen join in the order of the tree. This stands in for one whose own object lies elsewhere, like a
/// button in its column.
/// </summary>
public sealed class SequenceMember : Component
{
    private ISequence m_step = null!;

    public static void Add(Transform parent, ISequence step) =>
        new SceneObject("Step", parent).AddComponent<SequenceMember>(member => member.m_step = step);

    protected override void OnCreated() => HomeSequence.Steps.AddChildRuntime(m_step);
}
