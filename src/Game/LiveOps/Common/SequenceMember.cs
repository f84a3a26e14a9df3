using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.LiveOps;

/// <summary>Steps join a sequence in the order of the tree. This stands in for one whose own object lies elsewhere, like a button in its column.</summary>
public sealed class SequenceMember : Component
{
    private Sequence m_sequence = null!;
    private ISequence m_step = null!;

    public static void Add(Transform parent, Sequence sequence, ISequence step) =>
        new SceneObject("Step", parent).AddComponent<SequenceMember>(member => (member.m_sequence, member.m_step) = (sequence, step));

    protected override void OnCreated() => m_sequence.AddChildRuntime(m_step);
}
