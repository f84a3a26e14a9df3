/*
 * Takes a chest through its stages: Appear brings it in, PlayOpenAnimation opens it on a tap and
 * Disappear sends it off on a tap. Each stage returns a promise, and nothing here enforces their
 * order, so the caller has to await one before it starts the next. Both ways of appearing share
 * Grow, and both taps share PlayOnTap.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A chest or gift box of the reward popup. It rests where its parent is.</summary>
public sealed class RewardChestAnimator : Component
{
    public static readonly int OpenHash = AnimatorHash.Of("open");
    public static readonly int CloseHash = AnimatorHash.Of("close");
    public static readonly int OpenFreezeHash = AnimatorHash.Of("open_freeze");

    public Animator Animator { get; set; } = null!;

    /// <summary>The least that growing in place takes.</summary>
    public float InPlaceAppearAnimationDuration { get; set; } = 0.5f;

    public float OpenAnimationDuration { get; set; } = 0.5f;

    public float CloseAnimationDuration { get; set; } = 0.5f;

    public Vector3 DefaultScale { get; set; } = new(20f);

    public Transform RewardSpawnTransform { get; set; } = null!;

    public Vector3 RewardSpawnPosition => RewardSpawnTransform.Position;

    public Promise Appear(RewardAnimationSettings settings, RewardAnimationData animData) =>
        settings.MoveChest ? AppearByMove(settings, animData) : AppearInPlace(settings, animData);

    /// <summary>Ends with the flight, even if the chest is still growing.</summary>
    public async Promise AppearByMove(RewardAnimationSettings settings, RewardAnimationData animData)
    {
        // The path below reads its start back from the transform, so this has to come first. It
        // ends at the parent, which must therefore exist.
        Transform.Position = animData.ChestMoveStartPosition;
        Animator.SetTrigger(OpenFreezeHash);
        _ = Grow(settings, animData);
        TweenPathData path = UtilityFunctions.GetPath(animData, Transform.Position, Transform.Parent!.Position);
        await Transform.JTPath(path, settings.ChestMoveDuration, settings.ChestMoveEase);
    }

    /// <summary>
    /// Takes the longer of the two waits: with the default 0.45 seconds of growth and 0.5 of
    /// minimum, it ends after 0.5.
    /// </summary>
    public Promise AppearInPlace(RewardAnimationSettings settings, RewardAnimationData animData)
    {
        Transform.LocalPosition = Vector3.Zero;
        return Promise.WhenAll(Grow(settings, animData).ToPromise(), Promise.Wait(InPlaceAppearAnimationDuration));
    }

    /// <summary>Waits for a tap and opens.</summary>
    public Promise PlayOpenAnimation(Action? onTap) => PlayOnTap(onTap, OpenHash, "rewards/chest_open", OpenAnimationDuration);

    /// <summary>Waits for a tap and leaves.</summary>
    public Promise Disappear(Action? onTap) => PlayOnTap(onTap, CloseHash, "rewards/chest_close", CloseAnimationDuration);

    private TweenHandle Grow(RewardAnimationSettings settings, RewardAnimationData animData)
    {
        // Set at once, so that the tween grows from here and not from the scale of an earlier
        // show.
        Transform.LocalScale = animData.ChestStartScale;
        return Transform.JTScale(DefaultScale, settings.ChestScaleDuration, settings.ChestScaleEase);
    }

    /// <summary>
    /// The callback runs before the trigger and the sound. The end is timed by the given seconds,
    /// not by the animator, so a longer clip would still be playing.
    /// </summary>
    private async Promise PlayOnTap(Action? onTap, int trigger, string sound, float seconds)
    {
        await UtilityFunctions.WaitForTap(onTap);
        Animator.SetTrigger(trigger);
        Kit.Play(sound);
        await Promise.Wait(seconds);
    }
}
