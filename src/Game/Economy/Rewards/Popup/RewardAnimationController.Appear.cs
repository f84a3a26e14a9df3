/*
 * Brings rewards onto the screen and then waits for the tap that sends them off.
 * PlayRewardAppearAnimation picks one of three shows: out of a chest, one icon moving to its
 * place, or icons growing where they stand. They all rent icons through GetPoolObject, which also
 * registers them by kind, and the collect step later finds them there. So this must have ended
 * before collecting starts. The places in positionReferences must be at least as many as count.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

public sealed partial class RewardAnimationController
{
    /// <summary>Shows the first rewards in their places and ends with the player's tap.</summary>
    public async Promise PlayRewardAppearAnimation(
        IReadOnlyList<Reward> rewards,
        RewardAnimationSettings settings,
        RewardAnimationData animData,
        int count,
        KeyValue<int, List<Transform>> positionReferences,
        ChestType chestType,
        Action? onCollectTap)
    {
        // With no places taken there is nothing to tap for. The caller still goes on to collect,
        // where an index at or above count is granted without an icon.
        if (count < 1)
        {
            Log.Error("Count is less than 1", this);
            return;
        }

        SetChestType(chestType, settings.ShowChest);
        bool hasChest = chestType != ChestType.None && settings.ShowChest;
        if (!hasChest)
            m_otterAnimation.AnimateIn();

        // A chest goes before the single move, so one reward with a chest still comes out of the
        // chest.
        if (hasChest)
        {
            await PlayChestAppearAnimation(rewards, count, positionReferences, chestType, settings, animData);
        }
        else if (count == 1 && settings.MoveSingleReward)
        {
            await PlaySingleRewardAppearAnimation(
                rewards[0], settings, animData.SingleRewardStartPosition, animData.SingleRewardStartScale, positionReferences.Value[0],
                animData, move: true, usePath: true);
        }
        else
        {
            await PlayMultipleRewardScaleAppearAnimation(rewards, settings, count, positionReferences);
        }

        // Switching the label on is enough, since its AnimationGroup pops it in.
        m_tapToCollectText.SetActive(true);
        await UtilityFunctions.WaitForTap(onCollectTap);
        m_bgFadeAnimation.AnimateOut();
        m_otterAnimation.AnimateOut();
    }

    /// <summary>
    /// The icon becomes a child of the target from the start but begins at the given world
    /// position. Without move it only grows where it is, and usePath then has no effect.
    /// </summary>
    public async Promise PlaySingleRewardAppearAnimation(
        Reward reward,
        RewardAnimationSettings settings,
        Vector3 singleRewardStartPosition,
        Vector3 singleRewardStartScale,
        Transform target,
        RewardAnimationData animData,
        bool move,
        bool usePath)
    {
        PoolObject icon = GetPoolObject(reward, singleRewardStartPosition, singleRewardStartScale, target);
        Transform node = icon.Transform;
        // Growth starts here and is awaited only after the move, so both run at once and the shine
        // waits for the slower one.
        Promise growth = Grow(icon, settings).Preserve();
        if (move && usePath)
        {
            TweenPathData path = UtilityFunctions.GetPath(animData, node.Position, target.Position);
            await node.JTPath(path, settings.SingleRewardMoveDuration, settings.SingleRewardMoveEase);
        }
        else if (move)
        {
            await node.JTMove(target.Position, settings.SingleRewardMoveDuration, settings.SingleRewardMoveEase);
        }

        await growth;
        PlayShineParticle(icon);
    }

    public Promise PlayMultipleRewardScaleAppearAnimation(
        IReadOnlyList<Reward> rewards, RewardAnimationSettings settings, int count, KeyValue<int, List<Transform>> positionReferences) =>
        PlayStaggered(count, settings.DelayBetweenRewardScaleAnimation, i =>
        {
            Transform slot = positionReferences.Value[i];
            PoolObject icon = GetPoolObject(rewards[i], slot.Position, Vector3.Zero, slot);
            // Not awaited, because the shine is timed to the end of the growth by the same
            // duration and nothing depends on it.
            PlayShineParticleAfter(settings.RewardScaleDuration, icon).Forget();
            return Grow(icon, settings);
        });

    /// <summary>Ends when a tap has opened the chest and the rewards have left it. The next tap closes it.</summary>
    public async Promise PlayChestAppearAnimation(
        IReadOnlyList<Reward> rewards,
        int count,
        KeyValue<int, List<Transform>> positionReferences,
        ChestType chestType,
        RewardAnimationSettings settings,
        RewardAnimationData animData)
    {
        RewardChestAnimator chest = UtilityFunctions.FindEntry(m_chestVisuals, chestType, returnLastIfFail: true).Value;
        await chest.Appear(settings, animData);
        // Only null takes the default text; an empty string is shown as it is.
        m_tapToOpenOrContinueText.Text = animData.TapToOpenOrContinueString ?? "Tap to open";
        m_tapToOpenText.SetActive(true);
        await chest.PlayOpenAnimation(() => Shrink(m_tapToOpenText));
        await PlayStaggered(count, settings.DelayBetweenChestRewardStart, i => PlaySingleRewardAppearAnimation(
            rewards[i], settings, chest.RewardSpawnPosition, new Vector3(settings.ChestRewardSpawnScale), positionReferences.Value[i],
            animData, move: true, usePath: false));
        // Not awaited, since the collect prompt and its tap come only after this method has
        // returned; waiting here for the closing would hold them back.
        chest.Disappear(() => Shrink(m_tapToCollectText)).Forget();
    }

    /// <summary>
    /// Grows from whatever scale the icon was given, zero or the chest's spawn scale, up to the
    /// target scale.
    /// </summary>
    private static Promise Grow(PoolObject icon, RewardAnimationSettings settings)
    {
        Kit.Play("rewards/appear");
        return icon.Transform.JTScale(new Vector3(settings.TargetRewardScale), settings.RewardScaleDuration, settings.RewardScaleEase).ToPromise();
    }

    /// <summary>Starts the plays with a pause after each, and ends when all have.</summary>
    private static async Promise PlayStaggered(int count, float secondsBetween, Func<int, Promise> play)
    {
        Promise[] plays = new Promise[count];
        for (int i = 0; i < count; i++)
        {
            plays[i] = play(i).Preserve();
            // The pause follows the last play too: three plays 0.1 s apart start at 0, 0.1 and 0.2
            // s, and the wait for all begins at about 0.3 s.
            if (secondsBetween > 0f)
                await Promise.Wait(secondsBetween);
        }

        await Promise.WhenAll(plays);
    }
}
