/*
 * Shows the goods of one bundle group side by side above the amount they share. Init picks one of
 * two parents by the number of goods, a row of large pictures or an area of small ones that wraps,
 * and the other stays empty. The pictures load on their own after Init has returned, but the size
 * of the group is final by then, so the caller can measure it at once.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Goods of a bundle with their common amount.</summary>
public sealed class LargeListItemGroup : Component
{
    public static readonly Template Template = new("shop_group", static root => root.AddComponent<LargeListItemGroup>(group =>
    {
        RectTransform rect = root.RectTransform;
        rect.SizeDelta = new Vector2(228f, 204f);
        rect.AddWell(Vector2.Zero).Stretch();
        group.m_rigidGroupItemsParent = rect.AddRow(8f, new Vector2(0f, 28f));
        // The area is 228 - 28 = 200 wide. Three goods of 62 with gaps of 6 take 198, so a fourth
        // has to go to the next line.
        group.m_flowGroupItemsParent = rect.AddArea("Goods", new Padding(14f, 14f, 8f, 56f));
        group.m_flowGroupItemsParent.SceneObject.AddComponent<WrappingLayoutGroup>(layout =>
        {
            layout.Alignment = Alignment.Center;
            layout.Spacing = 6f;
        });
        group.m_amountText = rect.AddText("", TextLook.Number.Sized(46f), new Vector2(0f, -66f), 200f);
    }), isRect: true);

    /// <summary>From so many goods on they are small and break into lines.</summary>
    private const int FlowingGoods = 3;

    private const int CrowdedGoods = 5;
    private const float CrowdedWidthFactor = 1.2f;

    private UiText m_amountText = null!;
    private RectTransform m_flowGroupItemsParent = null!;
    private RectTransform m_rigidGroupItemsParent = null!;

    public void Init(ShopGroupData groupData)
    {
        // TimedText decides how the amount reads, as a time or as "x3". Timed is separate and goes
        // to the pictures, for their infinity mark.
        if (groupData.TimedText)
            SetRewardAmountTimed(groupData.Amount);
        else
            SetRewardAmount(groupData.Amount);

        // The keys must not be null; LargeListItemView passes just groups that have at least one.
        List<ShopVariableWrapper> keys = groupData.Keys!;
        bool flows = keys.Count >= FlowingGoods;
        foreach (ShopVariableWrapper key in keys)
        {
            LargeListItemGroupItem.Add(flows ? m_flowGroupItemsParent : m_rigidGroupItemsParent, size: flows ? 62f : 92f)
                .Init(key, groupData.Timed, keys.Count).Forget();
        }

        // Exactly five goods widen the group, from 228 to 273.6. Other counts keep the width.
        if (keys.Count == CrowdedGoods)
            SceneObject.RectTransform.SizeDelta *= new Vector2(CrowdedWidthFactor, 1f);
    }

    public void SetRewardAmount(int amount) => m_amountText.Text = $"x{amount}";

    public void SetRewardAmountTimed(int seconds) => m_amountText.Text = TimeFormattingUtility.SecondsToTimeText(seconds);
}
