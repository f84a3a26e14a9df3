/*
 * Plays the flight of one kind of reward into its counter. PlayRewardAnimation starts the number,
 * the pulse, the feedback and the icons without awaiting them, and returns how long the caller has
 * to wait before it settles the entry. Icons are spawned one by one, and each then runs its own
 * flight. They share m_objectsInUse: an icon belongs to its flight only while it is in that list,
 * since ReturnAll can empty it during any wait.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

public sealed partial class MainRewardController
{
    private const int PathSamples = 64;

    /// <returns>The seconds until the last icon has landed, also where none flies.</returns>
    private float PlayRewardAnimation(LevelRewardAnimationData entry, Transform? startPos, bool noSpawn)
    {
        // Has to precede the run-up, which needs the consumer detached and starts from the number
        // set here. With a count of 150 and 30 pending, the text shows 120 and then runs to 150.
        HoldBack(entry);
        entry.Animator.SetAnimatorEnabled(false);
        entry.PlayCountIncrementAnimation(noSpawn);
        if (!noSpawn)
        {
            // One loop for each icon, as long as the interval between two of them, so the counter
            // beats in time with the landings. The scale is set at the end so that no remainder of
            // the pulse stays.
            entry.Animator.Root.JTScaleBy(new Vector3(PulseScale), entry.SpawnInterval, JTEase.InOutQuad)
                .SetLoops(TweenLoopType.Yoyo, entry.SpawnCount).SetDelay(entry.FirstLanding)
                .OnCompleted(entry.Animator.Root, static root => root.LocalScale = Vector3.One);
        }

        RewardPlayer.GiveVibrationFeedbackDelayed(noSpawn ? 0f : entry.FirstLanding, entry.VibrationPreset).Forget();
        RewardPlayer.GiveAudioFeedbackDelayed(entry.CollectAudioPlayDelay, entry.CollectAudio).Forget();
        // The position is read once, so later icons start there too, even if the transform has
        // moved on.
        PlayRewardAnimationMultiAsync(entry, noSpawn, (startPos ?? AnimStartRef).Position).Forget();
        return entry.FirstLanding + entry.LandingsDuration;
    }

    private async Promise PlayRewardAnimationMultiAsync(LevelRewardAnimationData entry, bool noSpawn, Vector3 start)
    {
        SpawnVfx?.Transform.Position = start;
        SpawnVfx?.Play();

        // What each wait takes too long would add up, and the last icons would land after the counter has stopped.
        float late = 0f;
        // Spawning stops when this component no longer runs. Without icons, only the effect above
        // plays.
        for (int i = 0; !noSpawn && i < entry.SpawnCount && IsRunning; i++)
        {
            PlayRewardAnimationSingleAsync(entry, FlyingIcons.Spawn(entry, entry.EndTarget, start, i)).Forget();
            // If a wait of 0.1 s took 0.12 s, late is 0.02 and the next wait is only 0.08 s.
            late = await Promise.WaitContinuous(entry.SpawnInterval - late);
        }
    }

    private async Promise PlayRewardAnimationSingleAsync(LevelRewardAnimationData entry, PoolObject icon)
    {
        m_objectsInUse.Add(icon);
        Transform node = icon.Transform;
        if (entry.RandomizeRotation)
            node.Rotation = Rotations.FromDegrees(Within(entry.SpawnRotationRange));
        await Promise.Wait(entry.ScaleUpDuration + entry.SpawnInterval + entry.MoveStartDelay);
        // ReturnAll may have given the icon back during the wait; this flight must not move it
        // then.
        if (!m_objectsInUse.Contains(icon))
            return;

        if (entry.LookAtTarget)
        {
            Vector3 way = entry.EndTarget.Position - node.Position;
            // The angle of the way plus some scatter: a way of (1, 1) gives 45 degrees, and with a
            // range of 10 the icon turns to between 35 and 55.
            float degrees = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + Within(entry.RotationRange);
            node.JTRotate(Rotations.FromDegrees(degrees), entry.RotationDuration, entry.RotationEase).SetDelay(entry.RotationDelay);
        }

        node.JTScale(new Vector3(entry.ScaleDownTarget), entry.ScaleDownDuration, entry.ScaleDownEase);
        await node.JTLocalPath(GetLocalPath(entry, node.Position), entry.MoveDuration, entry.MoveEase);
        // Checks and gives up ownership in one step, so an icon that ReturnAll has taken isn't
        // returned twice.
        if (!m_objectsInUse.Remove(icon))
            return;

        entry.CollectVfx?.BurstAt(node.Position, random: true);
        FlyingIcons.Return(icon);
    }

    private static float Within(float range) => float.Lerp(-range, range, RandomCache.Next());

    /// <summary>In the space of the counter, so that the icons hit it even while it slides in.</summary>
    private static TweenPathData GetLocalPath(LevelRewardAnimationData entry, Vector3 start)
    {
        Vector3 end = entry.EndTarget.Position;
        float detour = float.Lerp(entry.PathCurveStrengthMin, entry.PathCurveStrengthMax, RandomCache.Next());
        Vector3 axis = entry.IsLeft ? -Vector3.UnitZ : Vector3.UnitZ;
        using UList<Vector3> points = entry.UseStartOffset
            ? PathGenerator.GeneratePathBezier(start, start + entry.StartOffset, end, detour, axis, Allocator.Temp, PathSamples)
            : PathGenerator.GeneratePathBezier(start, end, detour, axis, Allocator.Temp, PathSamples);
        // The curve is made in world space, but the icon moves as a child of the target, so each
        // point is converted in place.
        foreach (ref Vector3 point in points.AsSpan())
            point = entry.EndTarget.ToLocalPoint(point);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }
}
