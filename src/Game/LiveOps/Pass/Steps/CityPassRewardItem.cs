/*
 * Shows what one column gives: a single reward as icon and amount, anything else as a chest of the
 * step's tier. SetData picks the content and the opacity, and Spread or Stack then arranges it.
 * Both read whether the amount is visible, so they have to follow SetData.
 */
using System.Numerics;
using System.Text;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>One reward with its amount, or the chest that stands for several.</summary>
public sealed class CityPassRewardItem : Component
{
    /// <summary>
    /// CustomReference lets whoever rents the object reach the component without a search.
    /// </summary>
    public static readonly PoolTemplate Template = new("pass_reward", PrefabPool.NeverReturn, static root =>
        root.CustomReference = Add(root.Transform), isRect: true);

    private const float ClaimedAlpha = 0.5f;

    private UiImage m_iconImage = null!;
    private UiText m_amountText = null!;
    private CanvasGroup m_group = null!;

    /// <summary>Builds it on that object.</summary>
    public static CityPassRewardItem Add(Transform root) => root.SceneObject.AddComponent<CityPassRewardItem>(item =>
    {
        item.m_group = root.SceneObject.AddComponent<CanvasGroup>();
        item.m_iconImage = root.AddIcon("ui/coin", 128f);
        item.m_amountText = root.AddText("", TextLook.Heading, width: 160f);
    });

    /// <param name="sign">Stands before a number of pieces.</param>
    public static string GetAmountText(Reward reward, char sign)
    {
        // The amount of an unlimited reward is written as a time, without the sign; 5 pieces of
        // another reward with the sign 'x' become x5.
        if (!CityPassUtility.IsUnlimited(reward))
            return $"{sign}{reward.Amount}";

        StringBuilder text = new();
        UIUtility.GetTimeString(reward.Amount, useLetters: true, text);
        return text.ToString().TrimEnd();
    }

    public void SetData(Reward[] rewards, bool isPremium, ChestTier tier, bool isClaimed = false)
    {
        m_group.Alpha = isClaimed ? ClaimedAlpha : 1f;
        // Matches an array of exactly one; several rewards and an empty array both go to the
        // chest.
        if (rewards is not [var only])
        {
            SetMultipleRewards(isPremium, tier);
            return;
        }

        m_iconImage.Sprite = RewardService.Instance.GetMixedRewardIcon(only.Type);
        m_amountText.Text = GetAmountText(only, 'x');
        m_amountText.Enabled = true;
    }

    /// <summary>
    /// Needs an active event, which holds the chest pictures of both columns. With no picture for
    /// the tier the icon keeps its last sprite and a message is logged.
    /// </summary>
    public void SetMultipleRewards(bool isPremium, ChestTier tier)
    {
        CityPassEvent pass = CityPassManager.Instance.ActiveEvent!;
        m_amountText.Enabled = false;
        if ((isPremium ? pass.PremiumTierVisualSet : pass.DefaultTierVisualSet).TryGetVisual(tier, out Sprite? chest))
            m_iconImage.Sprite = chest;
        else
            Log.Message($"No visual set found for tier {tier}");
    }

    /// <summary>Picture and amount side by side.</summary>
    public void Spread() => Place(new Vector2(m_amountText.Enabled ? -80f : 0f, 0f), new Vector2(80f, 0f), 1f);

    /// <summary>The amount below the picture, so that there is room beside them.</summary>
    public void Stack(float x) => Place(new Vector2(x, m_amountText.Enabled ? 20f : 0f), new Vector2(x, -52f), 0.78f);

    private void Place(Vector2 picture, Vector2 amount, float scale)
    {
        (m_iconImage.RectTransform.AnchoredPosition, m_amountText.RectTransform.AnchoredPosition) = (picture, amount);
        // Without an amount the picture is a quarter larger: 1 becomes 1.25 in Spread, and 0.78
        // becomes 0.975 in Stack.
        m_iconImage.Transform.LocalScale = m_amountText.Transform.LocalScale = new Vector3(m_amountText.Enabled ? scale : scale * 1.25f);
    }
}
