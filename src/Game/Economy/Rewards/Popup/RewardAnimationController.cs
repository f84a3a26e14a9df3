using System.Numerics;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>
/// The popup that shows rewards, waits for a tap, and grants each as it reaches its counter. One plays at a time. What it
/// still owes is on the disk from before the first picture on, and is paid at the next start if the game ends meanwhile.
/// </summary>
public sealed partial class RewardAnimationController : Component
{
    /// <summary>The rewards may appear a moment before the background is dark.</summary>
    private const float FadeShareToWait = 0.95f;

    private readonly PendingRewards m_pending = new(NonCollectedRewardsJsonKey);
    private readonly RewardAnimationSettings m_defaultSettings = EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/popup");

    private Canvas m_canvas = null!;
    private GraphicAlphaAnimation m_bgFadeAnimation = null!;
    private LocalScaleAnimation m_otterAnimation = null!;
    private SceneObject m_tapToCollectText = null!;
    private SceneObject m_tapToOpenText = null!;
    private UiText m_tapToOpenOrContinueText = null!;
    private SceneObject m_headerTextParent = null!;
    private UiText[] m_headerTexts = [];
    private Transform m_headerTextsParent = null!;
    private SceneObject m_worldRaceCup = null!;

    /// <summary>All that says something of the rewards.</summary>
    private SceneObject[] m_labels = [];
    private SceneObject m_chestVisualParent = null!;

    /// <summary>The last one takes the kinds that have none.</summary>
    private List<KeyValue<RewardType, RewardContainer>> m_containers = [];

    /// <summary>For a number of rewards, their places. The last one is for larger numbers.</summary>
    private List<KeyValue<int, List<Transform>>> m_positionReferences = [];

    private List<KeyValue<ChestType, RewardChestAnimator>> m_chestVisuals = [];

    public static string NonCollectedRewardsJsonKey => PendingRewards.PopupKey;

    /// <summary>Whether the popup is on the screen.</summary>
    public static bool IsUp => DI.TryResolve(out RewardAnimationController? popup) && popup!.m_canvas.Enabled;

    public float DefaultHeaderTextScale { get; set; } = 1.55f;

    public float DefaultScaleMultiplier { get; set; } = 1f;

    /// <inheritdoc cref="PendingRewards.Merge"/>
    public static List<Reward> CombineRewards(IReadOnlyList<Reward> rewards) => PendingRewards.Merge(rewards);

    /// <summary>Plays the whole popup and sends <see cref="RewardAnimationCompletedEvent"/>; without rewards it does nothing.</summary>
    /// <param name="settings">For a chest take "rewards/popup_chest", or "rewards/popup_flying_chest" if it starts somewhere else.</param>
    /// <param name="onCollectTap">Runs on the tap that sends the rewards to their counters.</param>
    public async Promise StartRewardAnimation(
        IReadOnlyList<Reward>? rewards,
        RewardAnimationSettings? settings,
        RewardAnimationData animData,
        ChestType chestType = ChestType.None,
        bool waitForBgFadeIn = true,
        bool releaseInputOnComplete = true,
        Action? onCollectTap = null)
    {
        settings ??= m_defaultSettings;
        if (rewards is not { Count: > 0 })
            return;

        m_pending.Save(rewards);
        bool isPaid = false;
        try
        {
            Open(settings, animData);
            rewards = CombineRewards(rewards);
            KeyValue<int, List<Transform>> layout = ShowLayout(rewards.Count);
            int count = Math.Min(layout.Value.Count, rewards.Count);
            if (waitForBgFadeIn)
                await Promise.Wait(m_bgFadeAnimation.InDuration * FadeShareToWait);

            await PlayRewardAppearAnimation(rewards, settings, animData, count, layout, chestType, onCollectTap);
            Array.ForEach(m_labels, Shrink);
            await StartRewardCollectAnimations(rewards, settings, animData, count, m_pending.StrikeOff);
            isPaid = true;
        }
        finally
        {
            Cleanup();
            if (releaseInputOnComplete || !isPaid)
                GlobalInputBlocker.Instance.UnblockInput();
            EventManager.Global.SendEvent(new RewardAnimationCompletedEvent());
        }
    }

    public void Cleanup()
    {
        HideTexts();
        HideAllGiftboxVisuals();
        HideAllPositionReferences();
        ReturnAllPoolObjects();
        foreach (PoolObject icon in m_rewardPoolObjects.Values)
            PrefabPool.TryReturnInstance(icon);
        m_rewardPoolObjects.Clear();
        m_canvas.Enabled = false;
    }

    public void SaveReward(Reward reward) => RewardService.Instance.GiveReward(reward.Type, reward.Amount);

    public void SetChestType(ChestType chestType, bool showChest)
    {
        m_chestVisualParent.SetActive(showChest && chestType != ChestType.None);
        m_chestVisuals.ForEach(chest => chest.Value.SceneObject.SetActive(showChest && chest.Key == chestType));
    }

    /// <param name="scaleMultiplier">Divides the size; 0 stands for the default.</param>
    public void SetHeaderTexts(string headerText, float scaleMultiplier)
    {
        foreach (UiText text in m_headerTexts)
            text.Text = headerText;
        float scale = Math.Abs(scaleMultiplier) <= 0.0001f ? DefaultScaleMultiplier : scaleMultiplier;
        m_headerTextsParent.LocalScale = new Vector3(DefaultHeaderTextScale / scale);
    }

    public void SetHeaderTextParentActive(bool showText) => m_headerTextParent.SetActive(showText);

    /// <summary>Shows the tournament's cup in the popup that starts next.</summary>
    public void OpenCupImage() => m_worldRaceCup.SetActive(true);

    public void HideAllGiftboxVisuals() => m_chestVisuals.ForEach(chest => chest.Value.SceneObject.SetActive(false));

    public void HideAllPositionReferences() => m_positionReferences.ForEach(layout => layout.Value.ForEach(slot => slot.SceneObject.SetActive(false)));

    protected override void OnCreated() => DI.Bind(this);

    protected override void OnDestroyed() => DI.Dispose<RewardAnimationController>();

    /// <summary>It stays on, at no size, until the popup has gone.</summary>
    private static void Shrink(SceneObject label) => label.GetComponent<AnimationGroup>()!.AnimateOut();

    private void Open(RewardAnimationSettings settings, RewardAnimationData animData)
    {
        m_canvas.Enabled = true;
        GlobalInputBlocker.Instance.BlockInput();
        m_bgFadeAnimation.AnimateIn();
        m_tapToOpenText.SetActive(false);
        m_tapToCollectText.SetActive(false);
        bool hasHeader = settings.ShowText && !string.IsNullOrEmpty(animData.HeaderText);
        if (hasHeader)
            SetHeaderTexts(animData.HeaderText!, animData.HeaderTextScaleMultiplier);
        SetHeaderTextParentActive(hasHeader);
    }

    private KeyValue<int, List<Transform>> ShowLayout(int rewardCount)
    {
        HideAllPositionReferences();
        KeyValue<int, List<Transform>> layout = UtilityFunctions.FindEntry(m_positionReferences, rewardCount, returnLastIfFail: true);
        layout.Value.ForEach(slot => slot.SceneObject.SetActive(true));
        return layout;
    }

    private void HideTexts()
    {
        m_tapToOpenText.SetActive(false);
        m_tapToCollectText.SetActive(false);
        m_headerTextParent.SetActive(false);
        m_worldRaceCup.SetActive(false);
    }
}
