/*
 * Runs a popup that shows rewards in rows of up to three, waits for a tap and sends each reward
 * off to be collected. StartAnimationAsync leads through it: save, Fill, Show, tap,
 * HideAllButRewards, Collect, and CleanUp in any case. The combined reward list and m_rewardItems
 * share one order, by which rewards are paired with their cells. Rewards saved but not struck off
 * stay in m_backup, and OnCreated grants them the next time the popup is created. CleanUp also
 * clears the extra picture, so SetExtraImage has to be called before each popup that needs one.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Shows many rewards at once and collects them on a tap. What is not granted yet is kept in the save meanwhile.</summary>
public sealed partial class GridRewardAnimation : Component
{
    public const string RewardBackupKey = "RewardBackupKey";

    private const int RowLength = GridRewardLayoutContainer.MostPlaces;

    /// <summary>The pauses that give a caller's own preparation time to show.</summary>
    private const float PreparationSeconds = 0.125f;

    private const float BackgroundFadeShare = 0.7f;

    private readonly PendingRewards m_backup = new(RewardBackupKey);
    private readonly RewardAnimationSettings m_animationSettings = EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/grid");
    /// <summary>
    /// Rows and cells rented for the current popup. Fill adds to both lists, and CleanUp returns
    /// the instances and empties them.
    /// </summary>
    private readonly List<PoolObject> m_rewardContainers = [];
    private readonly List<PoolObject> m_rewardItems = [];

    private Canvas m_canvas = null!;
    private UiImage m_backgroundImage = null!;
    private UiImage m_extraImage = null!;
    private RectTransform m_layoutContainer = null!;
    private RectTransform m_headerTextParent = null!;
    private UiText[] m_headerTexts = [];
    private UiText m_infoText = null!;
    private Transform m_tapToClaimText = null!;
    private RewardTextPositionData m_defaultRewardTextPositionData;
    /// <summary>
    /// Keyed by row count. A count without an entry takes the default position above.
    /// </summary>
    private List<KeyValue<int, RewardTextPositionData>> m_rewardTextPositionData = [];

    public float BackgroundAlpha { get; set; } = 0.63f;

    /// <summary>From the lower edge of the view to the grid's area.</summary>
    public float NonExtraBottomOffset { get; set; } = 272f;

    /// <summary>The same with the extra picture.</summary>
    public float ExtraBottomOffset { get; set; } = 272f;

    public float DelayBetweenItems { get; set; } = 0.1f;

    public float DelayBetweenItemCollect { get; set; } = 0.1f;

    public float ScaleUpDuration { get; set; } = 0.25f;

    public JTEase ScaleUpEase { get; set; } = JTEase.OutBack;

    public float ScaleDownDuration { get; set; } = 0.25f;

    public JTEase ScaleDownEase { get; set; } = JTEase.InBack;

    public static List<Reward> GetRewardRow(IReadOnlyList<Reward> rewards, int startIndex, int count) => [.. rewards.Skip(startIndex).Take(count)];

    public static Promise WaitForMouseclick() => UtilityFunctions.WaitForTap();

    /// <summary>Ends when all rewards have been granted.</summary>
    /// <param name="save">Whether the rewards outlive the program.</param>
    /// <param name="waitBeforeRewardPrepare">Starts with the tap and runs while the texts leave.</param>
    /// <param name="waitBeforeRewardStart">Runs last before the rewards fly.</param>
    public async Promise StartAnimationAsync(
        IReadOnlyList<Reward> rewards,
        string headerText,
        string infoText,
        bool useMixedIcons,
        bool save,
        PromiseReturnAction? waitBeforeRewardPrepare = null,
        PromiseReturnAction? waitBeforeRewardStart = null)
    {
        // Leaves before input is blocked. Show also relies on there being at least one cell.
        if (rewards.Count == 0)
            return;

        // Resolved outside the try, because the finally block needs it.
        RewardAnimationController controller = DI.Resolve<RewardAnimationController>();
        // From here on only this list is used, for the backup, the cells and the collecting alike,
        // so that their positions agree.
        List<Reward> combined = RewardAnimationController.CombineRewards(rewards);
        GlobalInputBlocker.Instance.BlockInput();
        try
        {
            // Saved before anything is shown, so that a program that ends during the popup leaves
            // the rewards in the backup.
            if (save)
                SaveRewards(combined);
            SetTexts(headerText, infoText);
            Fill(combined, useMixedIcons);
            await Show();
            await WaitForMouseclick();

            // Cells are matched to rewards by position, so this must follow Fill and come before
            // Collect starts the flights.
            controller.SetRewardPoolObjects(m_rewardItems, combined);
            await HideAllButRewards(waitBeforeRewardPrepare);
            if (waitBeforeRewardStart is not null)
                await waitBeforeRewardStart();
            await Collect(controller, combined, save);
        }
        finally
        {
            // Runs after a failure too. Otherwise input would stay blocked and the rented rows and
            // cells would never go back.
            controller.Cleanup();
            GlobalInputBlocker.Instance.UnblockInput();
            CleanUp();
        }
    }

    /// <summary>Grants what a popup left behind, without a show.</summary>
    public void TryCollectSavedRewardsImmediate() => m_backup.GrantAll();

    public void SaveRewards(IReadOnlyCollection<Reward> rewards) => m_backup.Save(rewards);

    [PublicAPI]
    public void DeleteRewards() => m_backup.Delete();

    /// <summary>Gives the next popup a picture above its header.</summary>
    public void SetExtraImage(Sprite? sprite)
    {
        m_extraImage.Sprite = sprite;
        m_extraImage.SceneObject.SetActive(sprite is not null);
        // Starts from nothing, as Show scales the picture up together with the info text.
        m_extraImage.Transform.LocalScale = Vector3.Zero;
        m_layoutContainer.OffsetMin = m_layoutContainer.OffsetMin with { Y = sprite is null ? NonExtraBottomOffset : ExtraBottomOffset };
    }

    /// <summary>
    /// The info text's parent is moved, not the text, which only changes its scale. One to three
    /// rows have places of their own; five rows, for example, find no entry and get the default.
    /// </summary>
    public void SetTextPositions(int rowCount) =>
        (m_headerTextParent.AnchoredPosition, ((RectTransform)m_infoText.Transform.Parent!).AnchoredPosition) =
            m_rewardTextPositionData.FirstOrDefault(entry => entry.Key == rowCount, new(0, m_defaultRewardTextPositionData)).Value;

    /// <summary>
    /// Brings the popup back to its hidden state and can be called repeatedly: the lists are
    /// emptied, so no instance is returned twice. Besides StartAnimationAsync, OnCreated and
    /// OnDisabled call it.
    /// </summary>
    public void CleanUp()
    {
        foreach (PoolObject instance in m_rewardItems.Concat(m_rewardContainers))
            PrefabPool.TryReturnInstance(instance);
        m_rewardItems.Clear();
        m_rewardContainers.Clear();
        m_backgroundImage.Color = m_backgroundImage.Color.WithAlpha(0f);
        m_canvas.Enabled = false;
        m_headerTextParent.SceneObject.SetActive(false);
        SetTexts("", "");
        m_tapToClaimText.LocalScale = Vector3.Zero;
        m_tapToClaimText.SceneObject.SetActive(false);
        SetExtraImage(null);
    }

    /// <summary>Opens the popup with rewards drawn by chance, to look at it.</summary>
    public void Rand(int rewardCount)
    {
        RewardType[] kinds = Enum.GetValues<RewardType>();
        // A kind can be drawn more than once; StartAnimationAsync passes the list through
        // CombineRewards. Unlimited kinds get multiples of 60 as their amount.
        Reward[] rewards = [.. Enumerable.Range(0, rewardCount).Select(_ => kinds[RandomCache.Next(0, kinds.Length)])
            .Select(kind => new Reward(kind, kind.IsUnlimited() ? RandomCache.Next(5, 30) * 60 : RandomCache.Next(1, 4)))];
        StartAnimationAsync(rewards, "City Pass Rewards", "Here are your unclaimed rewards!", useMixedIcons: true, save: true).Forget();
    }

    protected override void OnCreated()
    {
        CleanUp();
        // Comes before the binding, so that nobody can get the popup from DI and save new rewards
        // while old ones are still waiting.
        TryCollectSavedRewardsImmediate();
        DI.Bind(this);
    }

    protected override void OnDisabled() => CleanUp();

    protected override void OnDestroyed() => DI.Dispose<GridRewardAnimation>();

    /// <summary>
    /// Holds only for cells from GridRewardItem.Template, which sets the reference.
    /// </summary>
    private static GridRewardItem ViewOf(PoolObject cell) => (GridRewardItem)cell.CustomReference!;

    private void SetTexts(string header, string info)
    {
        foreach (UiText text in m_headerTexts)
            text.Text = header;
        m_infoText.Text = info;
        m_infoText.Transform.LocalScale = Vector3.Zero;
    }

    private void Fill(List<Reward> rewards, bool useMixedIcons)
    {
        // Rounds up: 7 rewards give (7 + 2) / 3 = 3 rows, which hold 3, 3 and 1.
        int rowCount = (rewards.Count + RowLength - 1) / RowLength;
        SetTextPositions(rowCount);
        m_layoutContainer.LocalScale = new Vector3(GetGridScale(rowCount));
        for (int start = 0; start < rewards.Count; start += RowLength)
        {
            List<Reward> row = GetRewardRow(rewards, start, RowLength);
            m_rewardContainers.Add(GridRewardLayoutContainer.Template.RentBelow(m_layoutContainer));
            // Can't be null here, as a row has between one and RowLength rewards.
            Transform[] places = ((GridRewardLayoutContainer)m_rewardContainers[^1].CustomReference!).GetRewardLayout(row.Count)!;
            foreach ((Reward reward, Transform place) in row.Zip(places))
            {
                // Rented at scale 0, so the cell stays unseen until Show calls its ScaleUp.
                m_rewardItems.Add(GridRewardItem.Template.RentBelow(place, scale: 0f));
                ViewOf(m_rewardItems[^1]).SetData(reward, useMixedIcons);
            }
        }
    }

    private async Promise Show()
    {
        m_canvas.Enabled = true;
        m_backgroundImage.Color = m_backgroundImage.Color.WithAlpha(BackgroundAlpha);
        // HideAllButRewards has scaled the header to zero in the popup before, and unlike the
        // other texts it isn't animated here.
        m_headerTextParent.LocalScale = Vector3.One;
        m_headerTextParent.SceneObject.SetActive(true);
        m_infoText.Transform.JTScale(Vector3.One, ScaleUpDuration, ScaleUpEase);
        m_extraImage.Transform.JTScale(Vector3.One, ScaleUpDuration, ScaleUpEase);

        // A copy, because CleanUp can empty m_rewardItems during the waits below, which would
        // break a loop over the list itself.
        GridRewardItem[] cells = [.. m_rewardItems.Select(ViewOf)];
        await Promise.Wait(DelayBetweenItems);
        foreach (GridRewardItem cell in cells)
        {
            cell.ScaleUp();
            await Promise.Wait(DelayBetweenItems);
        }

        // Lets the last cell finish growing. With the default times and 5 cells, the tap text
        // comes after 0.1 + 5 * 0.1 + 0.25 = 0.85 s.
        await Promise.Wait(cells[0].GetScaleDuration());
        m_tapToClaimText.SceneObject.SetActive(true);
        m_tapToClaimText.JTScale(Vector3.One, ScaleUpDuration, ScaleUpEase);
    }

    private async Promise HideAllButRewards(PromiseReturnAction? prepare)
    {
        // Started before the texts leave and awaited only at the end, so both run side by side.
        // Without a preparation the two pauses are left out.
        Promise preparation = prepare?.Invoke().Preserve() ?? Promise.Resolved();
        if (prepare is not null)
            await Promise.Wait(PreparationSeconds);
        foreach (Transform part in (Transform[])[m_headerTextParent, m_infoText.Transform, m_tapToClaimText, m_extraImage.Transform])
            part.JTScale(Vector3.Zero, ScaleDownDuration, ScaleDownEase);
        if (prepare is not null)
            await Promise.Wait(PreparationSeconds);
        // Only the fade is awaited, not the texts. By default it takes 0.25 * 0.7 = 0.175 s, so
        // the texts may still be shrinking when this ends.
        await Promise.WhenAll(preparation, m_backgroundImage.JTAlpha(0f, ScaleDownDuration * BackgroundFadeShare, JTEase.OutQuad).ToPromise());
    }

    private async Promise Collect(RewardAnimationController controller, List<Reward> rewards, bool isSaved)
    {
        List<Promise> flights = [];
        // Copied to an array for the same reason as in Show: the list can be emptied while this
        // waits between two cells.
        foreach ((Reward reward, PoolObject cell) in rewards.Zip(m_rewardItems).ToArray())
        {
            cell.Transform.SetParent(Transform);
            // Not awaited here, so the flights overlap, each starting DelayBetweenItemCollect
            // after the one before. Unsaved rewards pass no StrikeOff, as they have no entry in
            // the backup.
            flights.Add(controller.StartRewardCollectAnimation(
                reward, m_animationSettings, default, ignoreOverrides: reward.Type == RewardType.Ticket, isSaved ? m_backup.StrikeOff : null).Preserve());
            ViewOf(cell).OnCollect().Forget();
            await Promise.Wait(DelayBetweenItemCollect);
        }

        await Promise.WhenAll(flights);
    }
}

/// <summary>
/// The order matters: SetTextPositions assigns the first value to the header and the second to the
/// info text.
/// </summary>
public readonly record struct RewardTextPositionData(Vector2 HeaderAnchoredPosition, Vector2 InfoAnchoredPosition);

/// <summary>
/// A delegate rather than a running promise, so that StartAnimationAsync decides when the caller's
/// work begins.
/// </summary>
public delegate Promise PromiseReturnAction();
