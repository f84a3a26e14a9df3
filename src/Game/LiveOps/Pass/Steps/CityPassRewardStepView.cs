using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The row of one step. Each of its two columns can be claimed once the step is complete.</summary>
public sealed class CityPassRewardStepView : Component
{
    public const float Height = 260f;

    private const float DelayBetweenRewards = 0.1f;

    private static readonly Vector3[] s_multiRewardOffsets = [new(-90f, 0f, 0f), new(0f, 45f, 0f), new(90f, 0f, 0f)];

    private UiText m_stepText = null!;
    private UiImage m_shade = null!;
    private Transform m_separatorCenter = null!;
    private AnimatedLock m_lock = null!;
    private int m_index;
    private bool m_isStepCompleted;

    public CityPassRewardColumn Regular { get; private set; } = null!;

    public CityPassRewardColumn Premium { get; private set; } = null!;

    public CityPassStep Step { get; private set; }

    public bool IsInTutorial { get; set; }

    public bool IsCompleted => CityPassManager.Instance.IsStepCompleted(m_index, CityPassManager.ShownProgress);

    public static CityPassRewardStepView Add(Transform list, Transform separatorCenter)
    {
        RectTransform root = list.AddRect("Step", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, Height));
        return root.SceneObject.AddComponent<CityPassRewardStepView>(row =>
        {
            root.AddImage("ui/white", Vector2.Zero, new Vector2(22f, Height)).Color = Color.FromHex("#ffd23f");
            row.m_stepText = root.AddIcon("ui/medallion_blue", 112f).Transform.AddText("", TextLook.Label, width: 80f);
            row.m_shade = root.AddFill(Kit.Dim.WithAlpha(0.6f));
            (row.m_shade.Kind, row.m_separatorCenter) = (ImageKind.FilledVertically, separatorCenter);
            (row.Regular, row.Premium) = (CityPassRewardColumn.Add(root, isPremium: false), CityPassRewardColumn.Add(root, isPremium: true));
            row.m_lock = AnimatedLock.Add(row.Premium.InfoButton.Transform, new Vector2(92f, 4f));
            foreach (CityPassRewardColumn column in (CityPassRewardColumn[])[row.Regular, row.Premium])
            {
                column.ClaimButton.Clicked.Add(() => row.OnRewardClicked(column));
                column.InfoButton.Clicked.Add(() => row.OnRewardClicked(column));
            }
        });
    }

    public void SetData(int index, CityPassStep step)
    {
        (m_index, Step) = (index, step);
        m_isStepCompleted = IsCompleted;
        RefreshVisuals(isAnimated: false);
    }

    public bool IsClaimed(bool isPremium) => CityPassSavedData.GetRewardClaimStatus(m_index, isPremium);

    public bool CanBeClaimed(bool isPremium) => IsCompleted && !IsClaimed(isPremium);

    /// <param name="isAnimated">Leaves the lock and the premium button to the animation that runs.</param>
    public void RefreshVisuals(bool isAnimated)
    {
        m_stepText.Text = $"{m_index + 1}";
        foreach (CityPassRewardColumn column in (CityPassRewardColumn[])[Regular, Premium])
        {
            column.Item.SetData(Step.Reward.GetRewards(column.IsPremium), column.IsPremium, Step.Reward.GetChest(column.IsPremium));
            column.Tick.Enabled = IsClaimed(column.IsPremium);
        }

        Regular.ClaimButton.SceneObject.SetActive(CanBeClaimed(isPremium: false));
        if (CanBeClaimed(isPremium: false) && !m_isStepCompleted)
            PopIn(Regular.ClaimButton.Transform, 0.05f, 0.25f).Forget();
        m_isStepCompleted = IsCompleted;
        if (isAnimated)
            return;

        m_lock.Idle();
        m_lock.SceneObject.SetActive(!CityPassSavedData.TutorialCompleted);
        Premium.ClaimButton.SceneObject.SetActive(CityPassSavedData.TutorialCompleted && CanBeClaimed(isPremium: true));
    }

    public async Promise PlayPremiumUnlockAnimationAsync()
    {
        m_lock.Unlock();
        RefreshVisuals(isAnimated: true);
        if (!CanBeClaimed(isPremium: true))
            return;

        Premium.ClaimButton.SceneObject.SetActive(true);
        await PopIn(Premium.ClaimButton.Transform, 0.25f, 0.35f);
        RefreshVisuals(isAnimated: false);
    }

    /// <summary>What lies below the separator is in the shade.</summary>
    protected override void OnLateUpdate() => m_shade.FillAmount =
        m_separatorCenter.IsRunning ? Math.Clamp((Transform.ToLocalPoint(m_separatorCenter.Position).Y / Height) + 0.5f, 0f, 1f) : 0f;

    private static Promise PopIn(Transform part, float delay, float duration)
    {
        part.LocalScale = Vector3.Zero;
        return part.JTScale(Vector3.One, duration, JTEase.OutBack).SetDelay(delay).ToPromise();
    }

    private void OnRewardClicked(CityPassRewardColumn column)
    {
        if (column.IsPremium && IsInTutorial)
        {
            CityPassManager.PlayPremiumPassStateRecoveryAnimations();
        }
        else if (CanBeClaimed(column.IsPremium))
        {
            CollectReward(column).Forget();
        }
        else if (!IsInTutorial && !column.ClaimButton.IsRunning)
        {
            if (column.IsPremium && !CityPassSavedData.TutorialCompleted)
                m_lock.Shake();
            DI.Resolve<CityPassView>().Bubble.Show(this, column);
        }
    }

    private async Promise CollectReward(CityPassRewardColumn column)
    {
        Reward[] rewards = Step.Reward.GetRewards(column.IsPremium);
        CityPassSavedData.MarkClaimed(m_index, column.IsPremium);
        RewardService.Instance.GiveRewards(rewards);
        NorbelAnalytics.SendEvent(new CityPassStepRewardCollectedAnalyticsEvent(column.IsPremium, rewards), save: true);
        Log.Message("pass step reward collected event sent");
        column.ClaimButton.Transform.JTScale(Vector3.Zero, 0.35f, JTEase.InBack);
        await Promise.Wait(0.275f);
        foreach ((int place, Reward reward) in rewards.Index())
        {
            Vector3 offset = rewards.Length > 1 ? s_multiRewardOffsets[place % s_multiRewardOffsets.Length] : Vector3.Zero;
            RewardCollectAnimator.PlayAnimationAsync(reward, column.Item.Transform, offset, DelayBetweenRewards * place).Forget();
        }

        column.Tick.Enabled = true;
        await PopIn(column.Tick.Transform, 0.075f, 0.35f);
        column.ClaimButton.Transform.LocalScale = Vector3.One;
        RefreshVisuals(isAnimated: false);
    }
}
