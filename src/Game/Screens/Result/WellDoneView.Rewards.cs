/*
 * Turns a won level's rewards into a payment and then a show. OnShow calls CollectRewards,
 * GrantRewards and PlaceRewards in that order, since the later ones read what the earlier ones
 * stored. The filled slots stay hidden until AnimateNextReward reveals them one by one, and
 * PlayMultiplierRewardViews then replays the multipliers that were paid. Rewards holds all that
 * was paid, m_animatedRewards the visible part of it, and Multiply updates both together.
 */
using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class WellDoneView
{
    /// <summary>
    /// The payment and the streak view both use this value, so the factor shown is the factor paid.
    /// </summary>
    private const int StreakMultiplier = 2;
    private const float SlotScale = 1.1f;

    private static readonly int s_reset = AnimatorHash.Of("reset");

    /// <summary>Those of the rewards that the player may see; the first of them have the slots.</summary>
    private readonly List<LevelRewardV2> m_animatedRewards = [];

    [Designer]
    private float m_rewardStartDelay = 0.3f;

    [Designer]
    private float m_delayBetweenMultiplierRewardViews = 0.1f;

    [Designer]
    private float m_delayBetweenWinStreakMultiplierRewardViews = 0.3f;

    /// <summary>
    /// Doubles as the index of the next slot to reveal.
    /// </summary>
    private int m_shownVisualRewardCount;
    /// <summary>
    /// Stored by GrantRewards together with the streak flag, so that the later show repeats the
    /// multipliers of the payment without asking the services again.
    /// </summary>
    private bool m_hasDifficultyMultiplier;
    private bool m_has2xStreakReward;

    private static LevelRewardKinds Kinds => LevelRewardKinds.Instance;

    /// <summary>
    /// With five visible rewards and four slots this is 4: the fifth reward is paid, but gets no
    /// slot.
    /// </summary>
    private int PlacedCount => Math.Min(m_animatedRewards.Count, m_slots.Length);

    /// <summary>Reveals the next slot, if it has a reward.</summary>
    [DesignerCallable]
    public void AnimateNextReward()
    {
        if (m_shownVisualRewardCount >= PlacedCount)
            return;
        RewardSlot slot = m_slots[m_shownVisualRewardCount++];
        slot.Root.LocalScale = new Vector3(SlotScale);
        slot.Root.SceneObject.SetActive(true);
        slot.Animator.SetTrigger(s_reset);
        slot.Vfx.Play();
        // The count has been raised already, so the first slot asks for the sound with 1, not 0.
        Kit.Play("ui/star_" + LevelPopupParts.Digits(m_shownVisualRewardCount));
    }

    /// <summary>
    /// The start level must lie strictly below the reached one: a kind with VisualStartLevel 5
    /// appears once MaxReachedLevel is 6.
    /// </summary>
    private static bool IsVisible(LevelRewardV2 reward) =>
        !Kinds[reward.Type].CanIgnoreVisual(CaptainsLeagueUtility.IsActive) && Kinds[reward.Type].VisualStartLevel < MaxReachedLevel;

    private void CollectRewards(GameSession? session)
    {
        Rewards = [];
        if (session is not null)
        {
            // Must come before Level.Rewards is read, as the next line relies on its not being
            // null.
            session.Level.ValidateRewards(session.GetSystem<RemainingMoveReward>()?.LastGoldReward ?? 0);
            List<LevelRewardV2> all = [.. session.Level.Rewards!];
            if (session.GetSystem<ZivavavManager>()?.ProgressInGameNoMultiplier is > 0 and int progress)
            {
                int listed = all.FindIndex(static reward => reward.Type == LevelRewardType.Zivavav);
                // FindIndex gives -1 for an unlisted kind, which Max turns into 0, so the entry
                // goes first. If the kind is listed at 2, the new entry goes in at 2 and the
                // grouping below adds the two counts at that place.
                all.Insert(Math.Max(listed, 0), new LevelRewardV2(LevelRewardType.Zivavav, progress));
            }

            // A level may pay gold of its own besides that of every win; a kind has one slot.
            Rewards = [.. all.GroupBy(static reward => reward.Type, static (type, same) => new LevelRewardV2(type, same.Sum(r => r.Count)))];
        }

        m_animatedRewards.Clear();
        m_animatedRewards.AddRange(Rewards.Where(IsVisible));
    }

    private void GrantRewards()
    {
        m_hasDifficultyMultiplier = RewardService.Instance.TryGetLastRewardMultiplier(out int multiplier);
        m_has2xStreakReward = WinStreakManager.Shared.Has2xStreakReward;
        // The out value counts only if the call succeeded. A difficulty multiplier of 3 together
        // with a streak gives 3 * 2 = 6; with neither, the factor is 1.
        multiplier = (m_hasDifficultyMultiplier ? multiplier : 1) * (m_has2xStreakReward ? StreakMultiplier : 1);
        // Goes through Rewards and not m_animatedRewards, so kinds that are not shown are paid
        // too.
        foreach (LevelRewardV2 reward in Rewards!)
            Kinds[reward.Type].Grant(reward.Count, multiplier);
    }

    private void PlaceRewards()
    {
        m_shownVisualRewardCount = 0;
        m_winStreak2xImage.SetActive(m_has2xStreakReward);
        for (int i = 0; i < PlacedCount; i++)
        {
            RewardSlot slot = m_slots[i];
            RewardData kind = Kinds[m_animatedRewards[i].Type];
            slot.Root.AnchoredPosition = GetSlotPlace(i, PlacedCount);
            slot.Text.Text = LevelPopupParts.Digits(m_animatedRewards[i].Count);
            slot.Text.SetAlpha(1f);
            // Asks the current session for the icon, so this has to run before DisableBoardDelayed
            // ends that session; failing that, the kind's own icon is used.
            Sprite? collected = kind.Type == LevelRewardType.Zivavav ? GameSession.Current?.GetSystem<ZivavavManager>()?.TargetIcon : null;
            LevelPopupParts.Fit(slot.Icon, (collected ?? kind.Icon).PlaceholderIfNull(), IconSize);
            slot.Icon.Transform.LocalScale = new Vector3(kind.IconScale);
        }
    }

    private void HideRewardSlots()
    {
        foreach (RewardSlot slot in m_slots)
        {
            slot.Root.SceneObject.SetActive(false);
            slot.Animator.Transform.LocalScale = Vector3.Zero;
        }
    }

    /// <summary>Only shows and reports what has been paid already.</summary>
    private async Promise PlayMultiplierRewardViews()
    {
        if (!m_hasDifficultyMultiplier && !m_has2xStreakReward)
            return;
        await Promise.Wait(m_rewardStartDelay);
        if (m_hasDifficultyMultiplier)
            await Multiply(static slot => slot.DifficultyView, m_delayBetweenMultiplierRewardViews);
        if (m_has2xStreakReward)
        {
            // Starts from the counts that the difficulty pass has written back, so the two
            // multipliers build on each other.
            await Multiply(PrepareStreakView, m_delayBetweenWinStreakMultiplierRewardViews);
            m_winStreak2xImage.SetActive(false);
        }

        static MultiplierRewardView PrepareStreakView(RewardSlot slot)
        {
            slot.WinStreakView.SetCustomMultiplier(StreakMultiplier);
            return slot.WinStreakView;
        }
    }

    /// <summary>
    /// Starts one view after another, delay seconds apart, then waits for the duration that the
    /// last one returned. If each reward ignores multipliers, that duration stays 0.
    /// </summary>
    private async Promise Multiply(Func<RewardSlot, MultiplierRewardView> chooseView, float delay)
    {
        float duration = 0f;
        // Rewards is tested in each round because OnHide may set it to null during a wait, which
        // ends the loop.
        for (int i = 0; i < PlacedCount && Rewards is { } rewards; i++)
        {
            (LevelRewardType type, int count) = m_animatedRewards[i];
            if (Kinds[type].IgnoreMultipliers)
                continue;
            duration = chooseView(m_slots[i]).PlayAnimation(count, out int finalCount);
            // The index on the left is evaluated first, so IndexOf still searches for the old
            // value before m_animatedRewards[i] is overwritten.
            rewards[rewards.IndexOf(m_animatedRewards[i])] = m_animatedRewards[i] = new LevelRewardV2(type, finalCount);
            await Promise.Wait(delay);
        }

        await Promise.Wait(duration);
    }

    private sealed record RewardSlot(
        RectTransform Root,
        UiImage Icon,
        UiText Text,
        Animator Animator,
        ParticleSystem Vfx,
        MultiplierRewardView DifficultyView,
        MultiplierRewardView WinStreakView);
}
