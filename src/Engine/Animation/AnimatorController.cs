using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Which clip an <see cref="Animator"/> plays when: layers of states, transitions between them, and the parameters that
/// steer both. It never changes, so all animators of a kind share it.
/// </summary>
public sealed class AnimatorController : EngineObject
{
    public static readonly AnimatorController Empty = new("", [], [], new PoseLayout());

    internal AnimatorController(string name, AnimatorParameter[] parameters, AnimatorLayer[] layers, PoseLayout pose)
    {
        Name = name;
        Parameters = parameters;
        Layers = layers;
        Pose = pose;
    }

    public IReadOnlyList<AnimatorParameter> Parameters { get; }

    /// <summary>What the states play, in their order.</summary>
    public IEnumerable<AnimationClip> Clips => Layers.SelectMany(l => l.States).Select(s => s.Clip);

    internal AnimatorLayer[] Layers { get; }

    internal PoseLayout Pose { get; }

    /// <summary>The states of a layer as they are when they begin.</summary>
    public IEnumerable<AnimatorStateInfo> GetStates(int layer) =>
        Layers[layer].States.Select(static s => new AnimatorStateInfo(s.Hash, 0f, s.Duration, s.Clip.IsLooping));
}
