/*
 * Shows one kind of reward as an icon with an amount, and can play it as a gain that grows, rises
 * and fades. Add builds the cell and fills in the references that the other methods use. SetReward
 * gathers amounts in m_reward and redraws icon and text, until ClearReward empties them. Disabling
 * the object also clears the reward and restores opacity and scale for the next use.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The picture and the amount of one kind of loot.</summary>
public sealed class RewardEntry : Component
{
    [Designer]
    private float m_scaleDuration = 0.45f;

    [Designer]
    private JTEase m_scaleEase = JTEase.OutBack;

    [Designer]
    private float m_moveStartDelay = 0.3f;

    [Designer]
    private float m_yMoveDistance = 186f;

    [Designer]
    private float m_moveDuration = 0.4f;

    [Designer]
    private JTEase m_moveEase = JTEase.Linear;

    [Designer]
    private float m_fadeStartDelay = 0.25f;

    [Designer]
    private float m_fadeOutDuration = 0.4f;

    [Designer]
    private JTEase m_fadeOutEase = JTEase.Linear;

    /// <summary>
    /// Add sets these references. ClearReward and OnDisabled use them without a null check, so
    /// entries have to be made through Add.
    /// </summary>
    private UiImage m_rewardIconImage = null!;
    private UiText m_rewardAmountText = null!;
    private CanvasGroup m_canvasGroup = null!;
    /// <summary>
    /// The length that ShowIcon gives to the longer side of a picture.
    /// </summary>
    private float m_iconSize;
    /// <summary>
    /// An amount below 1 counts as holding nothing, which is also the state before the first
    /// SetReward.
    /// </summary>
    private Reward m_reward;

    /// <summary>Takes the pictures that are made for a heap of different things.</summary>
    [Designer]
    public bool IsMixedReward { get; set; }

    /// <summary>Writes gold and tickets without the "x", which a multiplier beside them has.</summary>
    public bool HasPlainNumber { get; set; }

    /// <summary>Adds to what it holds, if it holds anything.</summary>
    /// <param name="isAnimation">The picture of gold and tickets grows with the multiplier.</param>
    public void SetReward(Reward reward, bool isAnimation)
    {
        // Only the amounts are added and the held type stays: 20 gold and then 30 gold give 50
        // gold. Call ClearReward before changing to another kind.
        m_reward = m_reward.Amount < 1 ? reward : m_reward with { Amount = m_reward.Amount + reward.Amount };
        // The first match wins, so an animated gold or ticket reward takes the multiplier's
        // picture even where IsMixedReward is set.
        ShowIcon(isAnimation && IsCurrency(reward.Type) ? AttackUIManager.GetRewardSprite(reward.Type, AttackManager.Instance.SelectedMultiplier)
            : IsMixedReward ? RewardService.Instance.GetMixedRewardIcon(reward.Type)
            : RewardService.Instance.GetNonRibbonRewardIcon(reward.Type));
        UpdateAmountText();
    }

    public void ClearReward()
    {
        m_reward = new Reward(RewardType.Gold, 0);
        // Emptied directly, since UpdateAmountText would write "0" for gold where HasPlainNumber
        // is set.
        m_rewardAmountText.Text = "";
        ShowIcon(null);
    }

    public void UpdateAmountText() => m_rewardAmountText.Text = HasPlainNumber && IsCurrency(m_reward.Type) ? $"{m_reward.Amount}" : m_reward.GetAmountString();

    [PublicAPI]
    public void ShowVisuals() => SetVisualsActive(true);

    [PublicAPI]
    public void HideVisuals() => SetVisualsActive(false);

    /// <summary>It grows, rises and fades.</summary>
    /// <param name="poolObject">Goes back to its pool at the end.</param>
    public async Promise PlayMoveAndFadeAnimation(PoolObject? poolObject)
    {
        m_canvasGroup.Alpha = 1f;
        // Not awaited, so it runs on beside the steps below. It grows from whatever scale the
        // caller has left; at full scale there is nothing to see.
        Transform.JTScale(Vector3.One, m_scaleDuration, m_scaleEase);
        await Promise.Wait(m_moveStartDelay);
        RectTransform rect = SceneObject.RectTransform;
        // The rise is relative to where the entry stands now, so the caller places it first.
        rect.JTAnchoredPosY(rect.AnchoredPosition.Y + m_yMoveDistance, m_moveDuration, m_moveEase);
        // With the default values the fade begins at 0.3 + 0.25 = 0.55 s and ends at 0.95 s.
        // Growth ends at 0.45 s and the rise at 0.7 s, so waiting for the fade covers all three
        // before the object goes back to its pool.
        await m_canvasGroup.JTAlpha(0f, m_fadeOutDuration, m_fadeOutEase).SetDelay(m_fadeStartDelay);
        if (poolObject is not null)
            PrefabPool.TryReturnInstance(poolObject);
    }

    internal static RewardEntry Add(Transform parent, float size, TextLook look)
    {
        Pill cell = parent.AddReward("ui/coin", "", size, look: look);
        CanvasGroup group = cell.Rect.SceneObject.AddComponent<CanvasGroup>();
        return group.SceneObject.AddComponent<RewardEntry>(e =>
        {
            e.m_rewardIconImage = cell.Icon;
            e.m_rewardAmountText = cell.Text;
            e.m_canvasGroup = group;
            e.m_iconSize = size;
        });
    }

    protected override void OnDisabled()
    {
        ClearReward();
        m_canvasGroup.Alpha = 1f;
        Transform.LocalScale = Vector3.One;
    }

    private static bool IsCurrency(RewardType type) => type is RewardType.Gold or RewardType.Ticket;

    /// <summary>
    /// Null hides the image. Otherwise the picture keeps its proportions: 200 by 100 with an icon
    /// size of 80 becomes 80 by 40.
    /// </summary>
    private void ShowIcon(Sprite? icon)
    {
        (m_rewardIconImage.Sprite, m_rewardIconImage.Enabled) = (icon, icon is not null);
        if (icon is not null)
            m_rewardIconImage.RectTransform.SizeDelta = icon.Size * m_iconSize / Math.Max(icon.Size.X, icon.Size.Y);
    }

    private void SetVisualsActive(bool isActive)
    {
        // Switches the icon and the text instead of this object, whose disabling would clear the
        // reward through OnDisabled.
        m_rewardIconImage.SceneObject.SetActive(isActive);
        m_rewardAmountText.SceneObject.SetActive(isActive);
    }
}
