/*
 * Flies one reward from its place in the chest to a target that the subclass names. Play creates a
 * sprite over the chest's icon and starts rotation, path, trail and scaling side by side. The
 * scaling sets the time of arrival: when it is done, the sprite is released and
 * OnRewardReachDestination does the reward's work. Each wait goes through the session that was
 * current when the flight was made, and a flight whose session has ended stops without landing.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

/// <summary>The flight of one reward out of the streak's chest.</summary>
public abstract class WinStreakItemAnimation(WinStreakManager manager)
{
    /// <summary>Its instances refer to their particle system.</summary>
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Trail = new("win_streak_trail", PrefabPool.NeverReturn, static root =>
    {
        ParticleEffect effect = EngineHost.Current.Assets.Get<ParticleEffect>("effects/fairy");
        (int layer, int order) = BoardOrder.StreakTrail;
        root.CustomReference = ParticleSystem.Add(root.SceneObject, effect, layer, order);
    });

    private const int PathSamples = 128;
    /// <summary>
    /// The index that Play gets starts at -1, so with the default 1.35 seconds the first batch
    /// flies 1.35 × 1.08 = 1.458 seconds. Index 0 gives 1.35 and index 1 gives 1.242.
    /// </summary>
    private const float ShorterForEachBatch = 0.08f;

    /// <summary>The reward arrives when so much of its last change of size is done.</summary>
    private const float ArrivalShare = 0.8f;

    public WinStreakManager WinStreakManager => manager;

    /// <summary>
    /// Taken once, when the flight is made, so the flight keeps to this session even if the manager
    /// moves on to another.
    /// </summary>
    protected GameSession Session { get; } = manager.Session;

    private GraphicManager Graphics => Session.GraphicManager;

    /// <summary>Ends when the reward has arrived, or the session has ended.</summary>
    /// <param name="number">How many rewards flew before this one.</param>
    /// <param name="index">The last entry of the step that was thrown before this batch, or -1.</param>
    /// <param name="bone">Its place in the chest.</param>
    public async Promise Play(int number, int index, Transform bone, int rewardSlot, WinStreakStepReward reward, Vector3 helperPos, WinStreakRewardStep step)
    {
        StreakRewardTemplate template = manager.GetRewardTemplate(reward.RewardType);
        // One draw picks both the angle and the item, so the two arrays of a template must match
        // in length. At least one item is needed even for a reward that ignores it, as Play reads
        // the entry in any case.
        int kind = RandomCache.Next(0, template.ItemTemplates.Length);
        float scale = manager.GetRewardScale(reward.RewardType, step);
        float duration = manager.ChestRewardDuration * (1f - (ShorterForEachBatch * index));

        GraphicHandle sprite = CreateSprite(reward.RewardType, number, bone, scale);
        Graphics.AnimateRotation(sprite, template.ItemRotations[kind], manager.RotationDuration, JTEase.Linear).SetDelay(manager.RotationStartDelay);
        Graphics.AnimatePath(sprite, GetPath(bone.Position, helperPos, GetTargetPosition(rewardSlot)), duration, manager.PathEase);
        // Not awaited, since the trail ends by its own clock and mustn't hold up the landing.
        PlayTrail(Graphics.GetTransform(sprite), duration).Forget();
        if (!await Session.WaitAsync(PlayScaleAnimations(sprite, scale, duration)))
            return;

        Graphics.ReleaseGraphic(sprite);
        await OnRewardReachDestination(rewardSlot, template.ItemTemplates[kind]);
    }

    protected abstract Promise OnRewardReachDestination(int rewardSlot, ItemTemplate itemTemplate);

    protected abstract Vector3 GetTargetPosition(int rewardSlot);

    private GraphicHandle CreateSprite(WinStreakStepRewardType type, int number, Transform bone, float scale)
    {
        // The sprite takes over rotation, position and scale before its first move, so that it
        // seems to be the icon that leaves the chest. The offset by number gives each reward its
        // own place in the sorting.
        ref Graphic graphic = ref manager.StaticSpriteGraphicController.CreateGraphic(
            manager.GetRewardSprite(type)!, 1, 1f, usesShadow: false, out GraphicHandle sprite);
        graphic.Rotation = bone.Rotation;
        Graphics.SetSorting(sprite, BoardOrder.StreakReward with { OrderOffset = number });
        Graphics.SetPosition(sprite, bone.Position, updateNow: true);
        Graphics.SetScale(sprite, new Vector2(scale), updateNow: true);
        return sprite;
    }

    private TweenPathData GetPath(Vector3 start, Vector3 chest, Vector3 target)
    {
        // Rewards right of the chest's middle, or on it, swing out to the right and the others to
        // the left. With the default 0.5 for offset and multiplier, one that starts 0.4 to the
        // right spreads by (0.4 + 0.5) × 0.5 = 0.45 at the second point and 0.9 at the third.
        float side = start.X >= chest.X ? 1f : -1f;
        Vector3 spread = Vector3.UnitX * (start.X - chest.X + (side * manager.RewardHorizontalOffset)) * manager.RewardHorizontalMultiplier;
        return FlightPath.Through(
            [start, start + (side * manager.RewardJumpOffset) + spread, start + (side * manager.RewardFallDownOffset) + (2f * spread), target], PathSamples);
    }

    private async Promise PlayScaleAnimations(GraphicHandle sprite, float scale, float duration)
    {
        float step1Seconds = duration * manager.ScaleStep1Duration;
        float step2Seconds = duration * manager.ScaleStep2Duration;
        float step3Seconds = duration * manager.ScaleStep3Duration;
        // With the defaults and a flight of 1.35 seconds, step 2 starts after 1.1475 seconds, step
        // 3 starts 0.3025 later, and the reward arrives another 0.216 later, at 1.666. The path is
        // over by then.
        float secondsToStep2 = duration * (manager.ScaleStep1Duration + manager.ScaleStep2StartDelay);
        (float Factor, float Seconds, JTEase Ease, float SecondsToNext)[] steps =
        [
            (manager.ScaleDownPercentage, step1Seconds, manager.ScaleStep1Ease, secondsToStep2),
            (manager.ScaleUpPercentage, step2Seconds, manager.ScaleStep2Ease, step2Seconds + manager.ScaleStep3StartDelay),
            (manager.FinalScaleMultiplier, step3Seconds, manager.ScaleStep3Ease, step3Seconds * ArrivalShare),
        ];
        for (int i = 0; i < steps.Length; i++)
        {
            // Each factor applies to the starting scale, not to the result of the step before.
            Graphics.AnimateScale(sprite, new Vector2(scale * steps[i].Factor), steps[i].Seconds, steps[i].Ease);
            if (!await Session.WaitAsync(steps[i].SecondsToNext))
                return;
        }
    }

    /// <summary>The trail follows only while the path lasts: soon after, the sprite's object belongs to another.</summary>
    private async Promise PlayTrail(Transform sprite, float duration)
    {
        Clock clock = EngineHost.Current.Clock;
        // Fixed before the two frames of waiting, so that they shorten the trail instead of
        // letting it outlast the path.
        double end = clock.Time + duration;
        if (!await Session.WaitAsync(Promise.WaitFrames(2)))
            return;

        PoolObject trail = PrefabPool.Rent(manager.RewardTrailVFXPoolObject);
        ParticleSystem particles = (ParticleSystem)trail.CustomReference!;
        // Placed before it plays, or the first particles could appear where the pooled object was
        // last used.
        trail.Transform.Position = sprite.Position;
        particles.Play();
        while (clock.Time < end)
        {
            trail.Transform.Position = sprite.Position;
            if (!await Session.NextLateFrameAsync())
                return;
        }

        particles.Stop();
        trail.Release(duration);
    }
}
