using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Tells the player his rank and what it earns, and pays that when the event is over.</summary>
public abstract class RankRewardPanel : Component
{
    private const string ClaimText = "Claim";

    private SceneObject m_endWithRewardVisuals = null!;
    private SceneObject m_endWithoutRewardVisuals = null!;
    private SceneObject m_rankTextWithRewardClaimed = null!;
    private SceneObject m_buttonParent = null!;
    private UiText m_rankText = null!;
    private SoundingButton m_actionButton = null!;
    private CollectIcon m_collectIcon = null!;

    /// <summary>Of the popup that opens a gift box.</summary>
    public string RewardHeaderText { get; set; } = "";

    public string RewardTapText { get; set; } = "Tap to Continue";

    internal Clock[] Clocks { get; private set; } = [];

    protected abstract bool IsRewardClaimed { get; set; }

    public static void SetRankText(UiText text, int rank) => text.Text = $"#{rank}";

    public abstract void PrepareClocks();

    public void OnActionButtonClick() => OnActionButtonClickAsync().Forget();

    public abstract Promise OnActionButtonClickAsync();

    /// <summary>Pays at once, and is done when the reward has floated off.</summary>
    public async Promise ClaimSingleReward(Reward[] rewards)
    {
        PoolObject rented = CollectIcon.Template.RentBelow(m_collectIcon.GetRewardInfoBoxPoint());
        CollectIcon icon = (CollectIcon)rented.CustomReference!;
        icon.SetData(LiveOpsTournamentUtility.ToCollectIconData(rewards, enableClick: true, useChest: true, giftIndex: 0));

        // Marked first, so that the grant's write takes both to the disk.
        IsRewardClaimed = true;
        RewardService.Instance.GiveRewards(rewards);
        ShowClaimed();
        Kit.Play("rewards/claim");
        await icon.FadeOut(1f, 0f);
        PrefabPool.TryReturnInstance(rented);
    }

    /// <summary>Fills the layout's plate with the result, and its lowest part with the button.</summary>
    private protected static T Add<T>(StandingsLayout layout, float footHeight, string header)
        where T : RankRewardPanel, new()
    {
        RectTransform root = layout.Body.AddArea("Result");
        Transform plate = root.AddRect("Plate", Vector2.Zero, Vector2.Zero).Pin(Alignment.Top, 0f, layout.Plate.AnchoredPosition.Y);
        RectTransform foot = root.AddRect("Foot", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, footHeight)).Pin(Alignment.Bottom, 0f, footHeight / 2f);
        foot.AddFill(UiParts.NightBlue);
        foot.AddImage("ui/rail", Vector2.Zero, new Vector2(Canvas.ReferenceWidth + 8f, 20f)).Pin(Alignment.Top);
        return root.SceneObject.AddComponent<T>(panel =>
        {
            panel.RewardHeaderText = header;
            panel.m_buttonParent = foot.SceneObject;
            panel.Clocks = [Clock.Add(plate, StandingsLayout.ClockPlace, 240f)];
            panel.AddResult(plate);
            panel.m_actionButton = foot.AddButton(ClaimText);
            panel.m_actionButton.AnswersEscape = true;
            panel.m_actionButton.Clicked.Add(panel.OnActionButtonClick);
        });
    }

    protected void ShowResult(bool isShown, bool isCompleted, Reward[] rewards, int rank)
    {
        PrepareClocks();
        SceneObject.SetActive(isShown);
        m_buttonParent.SetActive(isCompleted);
        if (!isShown)
            return;

        // The page may have come up under a press that was meant for home.
        if (isCompleted)
            m_actionButton.AnswerSoon().Forget();

        // While the event runs, a rank that earns nothing can still get better.
        if (isCompleted && rewards.Length == 0)
            IsRewardClaimed = true;
        ShowClaimed();
        SetRankText(m_rankText, rank);
        m_endWithRewardVisuals.SetActive(rewards.Length > 0);
        m_endWithoutRewardVisuals.SetActive(rewards.Length == 0);
        m_collectIcon.SetData(LiveOpsTournamentUtility.ToCollectIconData(rewards, enableClick: true, useChest: false, giftIndex: rank - 1));
        if (isCompleted && !IsRewardClaimed)
            Kit.Play("events/fanfare");
    }

    /// <summary>The popup pays. Its list of what is owed reaches the disk in one write with the claim.</summary>
    protected async Promise ClaimGiftBox(Reward[] rewards, int rank)
    {
        ChestType box = rank switch { <= 1 => ChestType.GiftboxPurple, 2 => ChestType.GiftboxPink, _ => ChestType.GiftboxBlue };
        IsRewardClaimed = true;
        await GiftBox.OpenAsync(rewards, RewardHeaderText, box, RewardTapText);
    }

    private void AddResult(Transform plate)
    {
        plate.AddText("Your rank", TextLook.Heading, new Vector2(-350f, 0f), 280f);
        m_rankText = plate.AddText("", TextLook.Number.Sized(104f) with { Color = Kit.PageBlue }, new Vector2(-100f, 0f), 210f);

        Transform prize = plate.AddRect("With reward", new Vector2(280f, 0f), Vector2.Zero);
        prize.AddText("Prize", TextLook.Heading, new Vector2(-90f, 0f), 180f);
        m_collectIcon = CollectIcon.Add(prize, 124f, new Vector2(100f, 14f));
        m_rankTextWithRewardClaimed = prize.AddIcon("ui/check", 80f, new Vector2(172f, -28f)).SceneObject;
        m_endWithRewardVisuals = prize.SceneObject;
        m_endWithoutRewardVisuals = plate.AddParagraph("No prize for\nthis rank", place: new Vector2(280f, 0f), width: 400f).SceneObject;
    }

    private void ShowClaimed()
    {
        m_rankTextWithRewardClaimed.SetActive(IsRewardClaimed);
        m_actionButton.Label!.Text = IsRewardClaimed ? "Continue" : ClaimText;
    }
}
