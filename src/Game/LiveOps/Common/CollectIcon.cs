using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The picture of a reward with its amount below.</summary>
public sealed class CollectIcon : Component
{
    /// <summary>Has a pool on the home screen. The instances refer to their icon.</summary>
    public static readonly PoolTemplate Template = new("collect_icon", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<CollectIcon>(icon =>
        {
            icon.ShineParent = root.Transform.AddRect("Shine", Vector2.Zero, Vector2.Zero);
            icon.m_iconImage = root.Transform.AddIcon("ui/coin", 150f);
            icon.m_countText = root.Transform.AddText("", TextLook.Label, new Vector2(0f, icon.DefaultYAnchorPosition), 200f);
        }), isRect: true);

    private UiImage m_iconImage = null!;
    private UiText m_countText = null!;

    /// <summary>Where the amount rests.</summary>
    public float DefaultYAnchorPosition { get; set; } = -82f;

    /// <summary>Lies behind the picture.</summary>
    public Transform ShineParent { get; private set; } = null!;

    /// <summary>Without rewards the icon hides; for several it shows no amount.</summary>
    public void SetData(CollectIconData data)
    {
        SceneObject.SetActive(data.Rewards.Length > 0);
        m_iconImage.Sprite = data.Icon;
        m_countText.Enabled = data.Rewards.Length == 1;
        if (data.Rewards is [{ } reward])
            SetCountText(data.IsTime, reward.Amount, reward.Type);
    }

    public void SetCountText(bool isTime, int rewardCount, RewardType rewardType) => m_countText.Text =
        isTime ? RewardExtensions.GetAmountString(rewardCount, RewardType.LivesUnlimited) : rewardType == RewardType.Gold ? $"{rewardCount}" : $"x{rewardCount}";

    public void SetTextAnchorPosition(Vector2 position) => m_countText.RectTransform.AnchoredPosition = position;

    public void ResetTextAnchorPosition() => SetTextAnchorPosition(new Vector2(0f, DefaultYAnchorPosition));
}

/// <param name="IsTime">The amount is a number of seconds.</param>
public record struct CollectIconData(Sprite? Icon, bool IsTime, bool EnableClick, Reward[] Rewards);
