using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>What only the main thread needs to know of a tween. It is large, so it is used in place.</summary>
internal struct ManagedTweenData
{
    public TweenSetter Setter;
    public ContextParams SetterContextParams;
    public TweenCompletedDelegate? OnCompleted;
    public ContextParams CompletedContextParams;
    public TweenCompletedDelegate? OnKilled;
    public ContextParams KilledContextParams;
    public TweenLoopType LoopType;

    /// <summary>The passes still to come after the present one; negative without end.</summary>
    public int LoopCount;

    /// <summary>Seconds of one pass.</summary>
    public float Duration;

    /// <summary>Seconds before the first pass; a negative delay skips the beginning.</summary>
    public float Delay;

    /// <summary>The tween has ended and waits for its removal.</summary>
    public bool IsKilled;
}
