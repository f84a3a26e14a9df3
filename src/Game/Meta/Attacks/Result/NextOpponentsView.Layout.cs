/*
 * Builds the whole result screen in code, so no scene asset has to match it. Add creates the root
 * inactive, then lays out the dimmed background, the outcome of the hit, the pot and the choice of
 * the next opponent, storing what the rest of the class animates or fills later. Activation comes
 * last, because OnCreated hooks into m_contentAnimation, which AddChoice assigns. OnCreated then
 * switches the root off again, so the screen waits hidden until Show. SetRewardVisuals and
 * AddPrize fill the two reward rows at run time.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class NextOpponentsView
{
    private AnimationBase m_bgAnimation = null!;
    private AnimationBase m_rewardAnimation = null!;
    private AnchoredPositionAnimation m_contentAnimation = null!;
    private AnimationGroup m_rewardAnimationGroup = null!;
    /// <summary>
    /// Sits on the whole choice panel, so it locks the opponent rows together with the buttons.
    /// </summary>
    private CanvasGroup m_buttons = null!;
    private Button m_attackButton = null!;
    private Button m_spentAttackButton = null!;
    private OpponentViewSimple m_randomOpponentView = null!;
    private ScrollView m_list = null!;
    /// <summary>
    /// Holds the pot's entries, which stay until HideAsync; m_prizeRow holds what the last hit won,
    /// and is emptied after the tap.
    /// </summary>
    private RectTransform m_rewardContentParent = null!;
    private RectTransform m_prizeRow = null!;
    private SceneObject m_quietDay = null!;
    private SceneObject m_multiplierObject = null!;
    private UiText m_multiplierText = null!;
    private UiText m_attackInfoText = null!;

    public HighlightableButton AttackButtonHighlightable { get; private set; } = null!;

    public HighlightableButton ExitButtonHighlightable { get; private set; } = null!;

    internal static void Add(Transform parent)
    {
        SceneObject root = parent.AddScreen("NextOpponents", CanvasOrder.Bars + 12, isActive: false).SceneObject;
        root.AddComponent<AttackResultView>();
        NextOpponentsView view = root.AddComponent<NextOpponentsView>();
        view.m_bgAnimation = AttackScreens.AddFade(root.Transform.AddFill(Kit.Dim));
        view.AddResult();
        view.AddPot();
        view.AddChoice();
        root.SetActive(true);
    }

    /// <summary>
    /// Shrinks the entries so that the row stays within 700 units: 4 kinds get the full 150, 5 get
    /// 140 and 7 get 100. It only adds, and relies on HideAsync having cleared m_rewardEntries
    /// since the last showing.
    /// </summary>
    private void SetRewardVisuals(List<Reward> rewards)
    {
        float size = Math.Min(150f, 700f / Math.Max(rewards.Count, 1));
        foreach (Reward reward in rewards)
        {
            m_rewardEntries.Add(RewardEntry.Add(m_rewardContentParent, size, TextLook.Number));
            m_rewardEntries[^1].SetReward(reward, isAnimation: false);
        }
    }

    /// <summary>
    /// Multiplies a copy for display, so the reward passed in keeps its amount: 5 at a multiplier
    /// of 3 reads 15. The caller owns the entry and must destroy it.
    /// </summary>
    private RewardEntry AddPrize(Reward reward, int multiplier)
    {
        RewardEntry prize = RewardEntry.Add(m_prizeRow, 260f, TextLook.Title);
        prize.HasPlainNumber = true;
        prize.SetReward(reward with { Amount = reward.Amount * multiplier }, isAnimation: multiplier > 1);
        return prize;
    }

    private void AddResult()
    {
        // Stays off until PlayRewardShowAnimation has filled it, and goes off again after the tap.
        RectTransform section = Transform.AddRect("Outcome", Vector2.Zero, Vector2.Zero);
        section.SceneObject.SetActive(false);
        RectTransform prize = section.AddRect("Prize", Vector2.Zero, Vector2.Zero);
        prize.AddRays(820f, new Vector2(0f, 40f));
        m_prizeRow = prize.AddRow();
        m_attackInfoText = section.AddText("", TextLook.Title.Sized(130f), new Vector2(0f, 480f), 900f);
        // Beside the amount, which is multiplied already, it would promise more.
        UiImage badge = m_attackInfoText.Transform.AddIcon("ui/round_red", 150f, new Vector2(400f, 110f));
        m_multiplierText = badge.Transform.AddText("", TextLook.Label.On(Hue.Red), new Vector2(0f, 6f), 120f);
        m_multiplierObject = badge.SceneObject;
        UiText prompt = section.AddText("Tap to continue", TextLook.Label.Sized(58f), new Vector2(0f, -620f));
        AnimationBase[] pops =
        [
            m_attackInfoText.Transform.AddPop(),
            prize.AddPop(0.15f),
            prompt.Transform.AddPop(0.3f),
        ];
        // Title, prize and prompt form one group, so a single WaitAsync covers them all.
        m_rewardAnimationGroup = section.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = pops);
    }

    private void AddPot()
    {
        RectTransform pot = Transform.AddFrame(new Vector2(PopupKit.Width, 380f), new Vector2(0f, 610f));
        // The ribbon's 185 is just short of half the frame's height of 380, which puts it on the
        // edge; change the two together.
        pot.AddRibbon("Your Loot", Hue.Green, new Vector2(0f, 185f), 640f);
        m_rewardContentParent = pot.AddRow(8f, new Vector2(0f, -20f));
        m_rewardAnimation = AttackScreens.AddSlide(pot, 900f);
    }

    private void AddChoice()
    {
        RectTransform panel = Transform.AddFrame(new Vector2(PopupKit.Width, 1080f), new Vector2(0f, -260f));
        m_buttons = panel.SceneObject.AddComponent<CanvasGroup>();
        panel.AddRibbon("Who Is Next?", Hue.Blue, new Vector2(0f, 535f));
        m_list = panel.AddRect("Opponents", new Vector2(0f, 70f), new Vector2(900f, 720f)).AddScrollList(12f);
        // Built once and kept between showings, ahead of the revenge rows that OpenChoice appends
        // to the same list.
        m_randomOpponentView = OpponentViewSimple.Add<OpponentViewSimple>(m_list.Content, "Choose");
        m_quietDay = panel.AddImage("notices/quiet_day", new Vector2(0f, -22f)).SceneObject;
        ExitButtonHighlightable = HighlightableButton.Add(panel.AddButton("Claim", Hue.Green, Kit.NormalButton, new Vector2(-220f, -400f)));
        // Escape does the same as a click on Claim, so leaving that way also takes the player
        // home.
        ExitButtonHighlightable.Button.AnswersEscape = true;
        ExitButtonHighlightable.Button.Clicked.Add(OnExitAndClaimButtonClicked);
        m_attackButton = panel.AddButton("Attack", Hue.Blue, Kit.NormalButton, new Vector2(220f, -400f), "ui/attack");
        m_attackButton.Clicked.Add(OnAttackButtonClicked);
        AttackButtonHighlightable = HighlightableButton.Add(m_attackButton);

        // Grey, but it still answers: with a warning.
        UiImage spent = panel.AddImage("ui/button_grey", new Vector2(220f, -400f), Kit.NormalButton);
        spent.Transform.AddText("Attack", TextLook.Label.Sized(59f) with { Material = UiParts.OnGrey }, new Vector2(0f, 8f));
        // Shares place and handler with m_attackButton. UpdateButtonVisuals shows one of the two,
        // and the handler checks again which case applies.
        m_spentAttackButton = spent.AsButton();
        m_spentAttackButton.Clicked.Add(OnAttackButtonClicked);
        m_contentAnimation = AttackScreens.AddSlide(panel, -1700f);
    }
}
