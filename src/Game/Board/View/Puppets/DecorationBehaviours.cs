using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Sets the trigger "Play" after a random while, if the animator is still in the state.</summary>
[Designer]
public sealed class DelayedStateEnterBehaviour : StateCallback
{
    private static readonly int s_play = AnimatorHash.Of("Play");

    /// <summary>In seconds.</summary>
    public float MinRandomDelay { get; set; } = 3f;

    /// <inheritdoc cref="MinRandomDelay"/>
    public float MaxRandomDelay { get; set; } = 5f;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => PlayLaterAsync(animator, state.Hash, layer).Forget();

    private async Promise PlayLaterAsync(Animator animator, int state, int layer)
    {
        await Promise.Wait(RandomCache.Next(MinRandomDelay, MaxRandomDelay));
        if (animator.Exists() && animator.GetState(layer).Hash == state)
            animator.SetTrigger(s_play);
    }
}

/// <summary>Chooses one of the idle animations by the number "Index" and starts it with the trigger "PlayIdle".</summary>
[Designer]
public sealed class StateEnterRandomizerBehaviour : StateCallback
{
    private static readonly int s_index = AnimatorHash.Of("Index");
    private static readonly int s_playIdle = AnimatorHash.Of("PlayIdle");

    public int IdleCount { get; set; }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        animator.SetInt(s_index, RandomCache.Next(0, IdleCount));
        animator.SetTrigger(s_playIdle);
    }
}

/// <summary>Sets the trigger "Unlocked" again, however fast the game's time runs.</summary>
[Designer]
public sealed class UnlockedStateRepeaterBehaviour : StateCallback
{
    private static readonly int s_unlocked = AnimatorHash.Of("Unlocked");

    /// <summary>In seconds.</summary>
    public float ReplayInterval { get; set; } = 0.3f;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => RepeatAsync(animator).Forget();

    private async Promise RepeatAsync(Animator animator)
    {
        Clock clock = EngineHost.Current.Clock;
        double end = clock.UnscaledTime + ReplayInterval;
        while (clock.UnscaledTime < end)
            await Promise.NextFrame();
        if (animator.Exists())
            animator.SetTrigger(s_unlocked);
    }
}
