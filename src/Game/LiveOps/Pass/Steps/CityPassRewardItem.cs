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
    public static readonly PoolTemplate Template = new("pass_reward", PrefabPool.NeverReturn, static root => root.CustomReference = Add(root.Transform), isRect: true);

    private UiImage m_iconImage = null!;
    private UiText m_amountText = null!;

    public static CityPassRewardItem Add(Transform parent, Vector2 place = default)
    {
        UiImage icon = parent.AddIcon("ui/coin", 140f, place);
        UiText amount = icon.Transform.AddText("", TextLook.Label, new Vector2(0f, -66f), 170f);
        return icon.SceneObject.AddComponent<CityPassRewardItem>(item => (item.m_iconImage, item.m_amountText) = (icon, amount));
    }

    /// <param name="sign">Stands before a number of pieces.</param>
    public static string GetAmountText(Reward reward, char sign)
    {
        if (!CityPassUtility.IsUnlimited(reward))
            return $"{sign}{reward.Amount}";

        StringBuilder text = new();
        UIUtility.GetTimeString(reward.Amount, useLetters: true, text);
        return text.ToString();
    }

    public void SetData(Reward[] rewards, bool isPremium, ChestTier tier)
    {
        CityPassEvent pass = CityPassManager.Instance.ActiveEvent!;
        m_amountText.Text = rewards is [var only] ? GetAmountText(only, 'x') : "";
        if (rewards.Length == 1)
            m_iconImage.Sprite = RewardService.Instance.GetMixedRewardIcon(rewards[0].Type);
        else if ((isPremium ? pass.PremiumTierVisualSet : pass.DefaultTierVisualSet).TryGetVisual(tier, out Sprite? chest))
            m_iconImage.Sprite = chest;
        else
            Log.Message($"No visual set found for tier {tier}");
    }
}
