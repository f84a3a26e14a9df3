/*
 * Shows a single reusable bubble next to a tapped reward item, holding either small copies of the
 * rewards or a line of text. Show remembers the item, places the bubble and hands over to
 * ShowColumn, which picks the content from the claim status and the number of rewards. A tap
 * elsewhere, a scroll or escape leads to Hide, which returns the rented items to their pool. The
 * remembered item and m_isHidden together decide whether a tap opens the bubble or closes it. Add
 * must fill the fields before OnCreated runs, since that already uses the list and the layouts.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The bubble that tells what a column holds, or why it can't be claimed.</summary>
public sealed class RewardPopupView : Component, IEscapeHandler
{
    private const float SlotWidth = 160f;
    private const float PanelY = 137.5f;
    private const float InfoX = 269.75f;
    /// <summary>
    /// Smaller moves don't close the bubble. In a list that scrolls over 4000 units, 3 units are a
    /// share of 0.00075 and are ignored, while 5 units are 0.00125 and close it.
    /// </summary>
    private const float LeastScrollShare = 0.001f;

    /// <summary>The press that closes the bubble must not open it again with its release.</summary>
    private const float SecondsRemembered = 0.3f;

    private readonly CityPassBubbleSettings m_settings = EngineHost.Current.Assets.Get<CityPassBubbleSettings>("pass/bubble");
    /// <summary>
    /// Items rented for the current column. The bubble owns them until CleanUp returns them.
    /// </summary>
    private readonly List<PoolObject> m_rewardVisualPoolObjects = [];

    private UiImage m_borderImage = null!;
    private UiImage m_tail = null!;
    private UiText m_infoText = null!;
    private ScrollView m_scrollRect = null!;

    /// <summary>For two rewards, three and so on.</summary>
    private RewardVisualData[] m_rewardVisuals = [];

    /// <summary>
    /// The item the bubble belongs to. It outlives a hide that isn't instant by SecondsRemembered,
    /// so it can be set while nothing is shown.
    /// </summary>
    private CityPassRewardItem? m_rewardItem;
    /// <summary>
    /// Read from the saved data in Show, so ShowRegular and ShowPremium rely on the status of the
    /// last item shown.
    /// </summary>
    private bool m_isClaimed;
    private bool m_isHidden;
    private float m_lastScrollYValue;

    bool IEscapeHandler.AnswersEscape => !m_isHidden;

    private RectTransform VisualRoot => m_borderImage.RectTransform;

    /// <summary>It has a canvas of its own, above that of the list.</summary>
    public static RewardPopupView Add(Transform parent, ScrollView list)
    {
        RectTransform root = parent.AddScreen("Pass bubble", CanvasOrder.Bars + 15).Transform.AddRect("Bubble", Vector2.Zero, Vector2.Zero);
        return root.SceneObject.AddComponent<RewardPopupView>(bubble =>
        {
            bubble.m_scrollRect = list;
            // Must come before the text and the layouts, which are added below VisualRoot and so
            // below this image.
            bubble.m_borderImage = root.AddImage("pass/bubble_regular", Vector2.Zero, new Vector2(0f, 230f));
            bubble.m_tail = root.AddImage("pass/tail_regular", new Vector2(0f, PanelY + 1f));
            bubble.m_infoText = bubble.VisualRoot.AddParagraph("", TextLook.Heading, new Vector2(0f, 6f), 560f);
            // Entry 0 is for two rewards, so three widths give sets for two, three and four. A
            // larger set of rewards needs another width in the settings.
            bubble.m_rewardVisuals = [.. bubble.m_settings.ListWidths.Select((width, index) => bubble.AddLayout(index + 2, width))];
        });
    }

    /// <summary>For the column that it shows already, it closes.</summary>
    public void Show(CityPassRewardStepView stepView, int stepIndex, bool isPremiumReward)
    {
        CityPassRewardItem item = stepView.GetRewardItemObject(isPremiumReward);
        // Also true shortly after a press outside has hidden the bubble. If that press was on the
        // same item, a click 0.1 s later ends here and the bubble stays closed, while one after
        // 0.4 s finds the item forgotten and opens it.
        if (item == m_rewardItem)
        {
            Hide(instant: false);
            return;
        }

        // Another column may still be open, and its items must go back before new ones are rented.
        CleanUp();
        // Set before a delayed HideAsync can resume, which would otherwise forget the item stored
        // next.
        m_isHidden = false;
        m_rewardItem = item;
        m_isClaimed = CityPassSavedData.GetRewardClaimStatus(stepIndex, isPremiumReward);
        SetPositionAndPivot(isPremiumReward);
        m_borderImage.Sprite = isPremiumReward ? m_settings.PremiumBorder : m_settings.RegularBorder;
        m_tail.Sprite = Kit.GetSprite(isPremiumReward ? "pass/tail_premium" : "pass/tail_regular");
        // ShowRewards doesn't touch the text, so what an earlier column left must be switched off
        // here. SetInfoText switches it on again.
        m_infoText.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        if (isPremiumReward)
            ShowPremium(stepView.GetStep());
        else
            ShowRegular(stepView.GetStep());
    }

    public void ShowRegular(CityPassStep step) => ShowColumn(step.Reward.RegularRewards, isPremium: false);

    public void ShowPremium(CityPassStep step) => ShowColumn(step.Reward.PremiumRewards, isPremium: true);

    public void ShowClaimedVisuals(bool isPremium) =>
        SetInfoText(m_settings.CollectedText, GetTextColor(isPremium), m_settings.CollectedFontSize, isPremium, isCollected: true);

    /// <param name="rewards">Two or more.</param>
    public void ShowRewards(Reward[] rewards, bool isPremium)
    {
        // Three rewards use entry 1. One reward has no layout, which is why ShowColumn sends it to
        // SetInfoText.
        RewardVisualData layout = m_rewardVisuals[rewards.Length - 2];
        VisualRoot.SizeDelta = VisualRoot.SizeDelta with { X = layout.ParentWidth };
        SetRootPosition(isPremium, isInfo: false, rewards.Length);
        foreach ((Reward reward, RectTransform slot) in rewards.Zip(layout.Visuals))
        {
            m_rewardVisualPoolObjects.Add(CityPassRewardItem.Template.RentBelow(slot));
            CityPassRewardItem item = (CityPassRewardItem)m_rewardVisualPoolObjects[^1].CustomReference!;
            item.SetData([reward], isPremium: false, ChestTier.Tier1);
            item.Stack(0f);
        }

        // CleanUp has switched every set off, so this is the only one visible.
        layout.Root.SetActive(true);
    }

    public void SetInfoText(string text, Color color, float fontSize, bool isPremium, bool isCollected)
    {
        m_infoText.Text = text;
        m_infoText.Color = color;
        m_infoText.FontSize = fontSize;
        m_infoText.SceneObject.SetActive(true);
        // The collected text has one width for both columns, so isCollected is tested before the
        // column.
        float width = isCollected ? m_settings.CollectedParentWidth : isPremium ? m_settings.PremiumInfoParentWidth : m_settings.RegularInfoParentWidth;
        VisualRoot.SizeDelta = VisualRoot.SizeDelta with { X = width };
        SetRootPosition(isPremium, isInfo: true, 1);
    }

    /// <summary>
    /// Needs m_rewardItem. The bubble's root moves onto the item, and SetRootPosition then shifts
    /// the panel away from it, so the panel's own position stays relative to the item.
    /// </summary>
    public void SetPositionAndPivot(bool isPremiumReward)
    {
        VisualRoot.Pivot = VisualRoot.AnchorMin = VisualRoot.AnchorMax = isPremiumReward ? m_settings.PremiumRewardPivot : m_settings.RegularRewardPivot;
        Transform.Position = m_rewardItem!.Transform.Position;
    }

    public void SetRootPosition(bool isPremium, bool isInfo, int rewardCount) =>
        VisualRoot.AnchoredPosition = new Vector2(GetRootXPosition(isPremium, isInfo, rewardCount), PanelY);

    /// <summary>
    /// Text and single rewards use a fixed distance, mirrored by column: 269.75 for regular,
    /// -269.75 for premium. Larger sets read the column's list from index 0 for two rewards, so
    /// three regular rewards take RegularRewardPositions[1].
    /// </summary>
    public float GetRootXPosition(bool isPremium, bool isInfo, int rewardCount) => rewardCount == 1 || isInfo
        ? isPremium ? -InfoX : InfoX
        : (isPremium ? m_settings.PremiumRewardPositions : m_settings.RegularRewardPositions)[rewardCount - 2];

    /// <summary>
    /// May run repeatedly: once the list is empty, it only switches off sets that are off already.
    /// </summary>
    public void CleanUp()
    {
        m_rewardVisualPoolObjects.ForEach(static item => PrefabPool.ReturnInstance(item, showErrors: true));
        m_rewardVisualPoolObjects.Clear();
        Array.ForEach(m_rewardVisuals, static layout => layout.Root.SetActive(false));
    }

    /// <param name="instant">Forgets its column at once.</param>
    public void Hide(bool instant)
    {
        // Must precede HideAsync, which on an instant hide runs through at once and forgets the
        // item only if this is set.
        m_isHidden = true;
        HideAsync(instant).Forget();
        CleanUp();
        SceneObject.SetActive(false);
    }

    void IEscapeHandler.OnEscape() => Hide(instant: true);

    public async Promise HideAsync(bool instant)
    {
        if (!instant)
            await Promise.Wait(SecondsRemembered);
        // Checked after the wait, because Show may have opened another column meanwhile, whose
        // item must be kept.
        if (m_isHidden)
            m_rewardItem = null;
    }

    /// <param name="value">The share of the list that has been scrolled.</param>
    public void OnScrollbarValueChanged(float value)
    {
        // The last value stays as it was, so slow scrolling adds up until it passes the limit.
        if (Math.Abs(m_lastScrollYValue - value) < LeastScrollShare)
            return;
        m_lastScrollYValue = value;
        Hide(instant: true);
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        Hide(instant: true);
        // The divisor is at least 1, so a list too short to scroll gives 0 instead of a division
        // by zero.
        m_scrollRect.Scrolled.Add(position => OnScrollbarValueChanged(position / Math.Max(1f, m_scrollRect.MaxPosition)));
    }

    protected override void OnUpdate()
    {
        // The pointer comes in pixels and is converted to world space for the test. A press on the
        // panel itself leaves the bubble open.
        if (EngineHost.Current.Input.PointerWentDown && !m_borderImage.Contains(ViewCamera.Main.PixelToWorld(EngineHost.Current.Input.PointerPosition)))
            Hide(instant: false);
    }

    protected override void OnDestroyed() => DI.Dispose<RewardPopupView>();

    private RewardVisualData AddLayout(int count, float width)
    {
        RectTransform root = VisualRoot.AddRect($"Set of {count}", new Vector2(0f, 10f), Vector2.Zero);
        RectTransform[] slots = root.AddPlaces(count, SlotWidth);
        Array.ForEach(slots, static slot => slot.LocalScale = new Vector3(1.15f));
        return new RewardVisualData(root.SceneObject, slots, width);
    }

    private Color GetTextColor(bool isPremium) => isPremium ? m_settings.PremiumTextColor : m_settings.RegularTextColor;

    private float GetFontSize(bool isPremium) => isPremium ? m_settings.PremiumFontSize : m_settings.RegularFontSize;

    private void ShowColumn(Reward[] rewards, bool isPremium)
    {
        // Claimed wins over the number of rewards, so a claimed set of three shows only the
        // collected text. A column with one reward or none gets the hint.
        if (m_isClaimed)
            ShowClaimedVisuals(isPremium);
        else if (rewards.Length > 1)
            ShowRewards(rewards, isPremium);
        else
            SetInfoText(m_settings.CollectMoreKeysText, GetTextColor(isPremium), GetFontSize(isPremium), isPremium, isCollected: false);
    }

    /// <summary>The layout for one number of rewards.</summary>
    private sealed record RewardVisualData(SceneObject Root, RectTransform[] Visuals, float ParentWidth);
}
