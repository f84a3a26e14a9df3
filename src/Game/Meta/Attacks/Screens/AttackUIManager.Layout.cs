/*
 * Builds the attack overlay's tree and keeps the references that the rest of the class animates.
 * Add makes the root, then AddHeader and AddFoot hang the parts in it, and the root is switched on
 * last. ShowRewardKinds fits the header's reward well to the kinds on offer, and PlayThrow runs
 * the thrower's movement. The slides and the fade are made here once and played later by showing,
 * hiding and putting the cards away.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class AttackUIManager
{
    private const float KindPitch = 96f;
    /// <summary>
    /// Height at which the thrower waits out of view; PlayThrow brings it back here.
    /// </summary>
    private const float ThrowerHidden = -420f;

    // By multiplier.
    private static readonly string[] s_goldSprites = ["ui/coin", "ui/gold_medium", "ui/gold_large"];
    /// <summary>
    /// One sprite serves every multiplier, since Pick clamps the index to the array.
    /// </summary>
    private static readonly string[] s_ticketSprites = ["ui/ticket"];
    private static readonly string[] s_chestSprites = ["ui/chest_wood", "ui/chest_blue", "ui/chest_violet"];
    /// <summary>
    /// A multiplier that is missing here gets white text from SetMultiplierLabel.
    /// </summary>
    private static readonly Dictionary<int, Color> s_allWinsTextColors = new() { [2] = Color.FromHex("#b6f56a"), [3] = Color.FromHex("#ffd84a") };

    private AnimationBase m_userNameAnimation = null!;
    private AnimationBase m_bottomOverlayAnimation = null!;
    private AnimationBase m_attackButtonAnimation = null!;
    /// <summary>
    /// The header has a canvas of its own so that it can be lifted above a tutorial without the
    /// rest. Its order is set once, and OverridesSorting decides whether it counts.
    /// </summary>
    private Canvas m_opponentInfoViewCanvas = null!;
    private UiText m_userNameText = null!;
    private UiText m_userPPText = null!;
    private UiText m_allWinsText = null!;
    private UiImage m_stampImage = null!;
    private UiImage[] m_shieldImages = [];
    private UiImage[] m_rewardIconImages = [];
    private RectTransform m_rewardContainer = null!;
    private RectTransform m_contentRoot = null!;
    /// <summary>
    /// Dims and blocks all cards together while they are dealt or put away.
    /// </summary>
    private CanvasGroup m_cards = null!;
    private RectTransform m_allWinsContainer = null!;
    private RectTransform m_thrower = null!;
    private RectTransform m_thrownBomb = null!;
    private AttackMultiplierButton m_attackMultiplierButton = null!;

    /// <summary>Where a tutorial points at the opponent's shields.</summary>
    public Transform ShieldPointArrowPositionIndicator { get; private set; } = null!;

    public HighlightableButton HighlightableMultiplierButton { get; private set; } = null!;

    internal static void Add(Transform parent)
    {
        // Stays inactive until its parts are in place, because the component's methods use them
        // without null checks.
        SceneObject root = parent.AddScreen("Raid", CanvasOrder.Bars + 10, isActive: false).SceneObject;
        AttackUIManager overlay = root.AddComponent<AttackUIManager>();

        // The home screen's pages lie behind, and must not be dragged.
        root.Transform.AddFill(Color.Clear);
        overlay.m_contentRoot = root.Transform.AddArea("Cards");
        overlay.m_cards = overlay.m_contentRoot.SceneObject.AddComponent<CanvasGroup>();
        overlay.AddHeader();
        overlay.AddFoot();
        overlay.m_stampImage = root.Transform.AddIcon("attacks/stamp_hit", 560f);
        overlay.m_stampImage.SceneObject.SetActive(false);
        root.SetActive(true);
    }

    private void AddHeader()
    {
        RectTransform header = Transform.AddFrame(new Vector2(940f, 270f)).Pin(Alignment.Top, 0f, -170f);
        m_opponentInfoViewCanvas = header.SceneObject.AddComponent<Canvas>(c =>
            (c.SortingLayer, c.SortingOrder) = (GameLayers.MainCanvas, CanvasOrder.AboveTutorial));
        m_userPPText = header.AddIcon("ui/medallion_teal", 170f, new Vector2(-335f, 4f)).Transform.AddText("", TextLook.Title, width: 120f);
        m_userNameText = header.AddText("", TextLook.Heading, new Vector2(90f, 52f), 640f);
        // The shields stand at x = -170, -88 and -6.
        m_shieldImages = [.. Enumerable.Range(0, 3).Select(i => header.AddIcon("ui/shield", 80f, new Vector2(-170f + (i * 82f), -38f)))];
        // Hangs under the middle shield and so moves with the header.
        ShieldPointArrowPositionIndicator = m_shieldImages[1].Transform.AddRect("Arrow", new Vector2(0f, -50f), Vector2.Zero);
        m_rewardContainer = header.AddWell(new Vector2(KindPitch, 96f), new Vector2(240f, -38f));
        // Made once and reused; their number limits how many kinds ShowRewardKinds can show.
        m_rewardIconImages = [.. Enumerable.Range(0, 3).Select(_ => m_rewardContainer.AddIcon("ui/coin", 82f))];
        // Comes after Pin, because AddSlide takes the present position as the place to arrive at.
        // The header starts at -170 + 400 = 230.
        m_userNameAnimation = AttackScreens.AddSlide(header, 400f);
    }

    private void AddFoot()
    {
        UiImage shade = Transform.AddImage("attacks/shade", Vector2.Zero, new Vector2(Canvas.ReferenceWidth + 40f, 420f)).Pin(Alignment.Bottom, 0f, 200f);
        shade.IsPointerTarget = false;
        m_bottomOverlayAnimation = AttackScreens.AddFade(shade);

        RectTransform foot = Transform.AddRect("Foot", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, 150f);
        foot.AddRibbon("Pick a Building!", Hue.Red, new Vector2(-110f, 0f), 780f);
        m_attackMultiplierButton = AttackMultiplierButton.Add(foot, new Vector2(395f, 0f));
        HighlightableMultiplierButton = HighlightableButton.Add(m_attackMultiplierButton.Button);
        // Starts 400 below its place, at 150 - 400 = -250, and brings the multiplier button along
        // as its child.
        m_attackButtonAnimation = AttackScreens.AddSlide(foot, -400f);

        m_allWinsContainer = Transform.AddRect("All wins", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, 340f);
        m_allWinsContainer.AddText("All loot", TextLook.Title, new Vector2(-110f, 0f)).IsPointerTarget = false;
        m_allWinsText = m_allWinsContainer.AddText("", TextLook.Title.Sized(130f), new Vector2(190f, 0f), 260f);
        m_allWinsText.IsPointerTarget = false;
        // Hidden by scale, not by SetActive; PopMultiplierLabel lets it grow.
        m_allWinsContainer.LocalScale = Vector3.Zero;

        m_thrower = Transform.AddIcon("ui/otter_cheering", 460f).RectTransform.Pin(Alignment.Bottom, 0f, ThrowerHidden);
        // A child of the thrower, so it rises with it and its positions are relative to it.
        m_thrownBomb = m_thrower.AddIcon("attacks/bomb", 200f).RectTransform;
        m_thrower.SceneObject.SetActive(false);
    }

    private void ShowRewardKinds(RewardCategoryType[] kinds)
    {
        // Read from the manager, so ShowAsync lets the button reset its selection first.
        int multiplier = AttackManager.Instance.SelectedMultiplier;
        // Two kinds give a width of 2 * 96 + 30 = 222.
        m_rewardContainer.SizeDelta = m_rewardContainer.SizeDelta with { X = (kinds.Length * KindPitch) + 30f };
        for (int i = 0; i < m_rewardIconImages.Length; i++)
        {
            UiImage icon = m_rewardIconImages[i];
            icon.SceneObject.SetActive(i < kinds.Length);
            // Centres the row: two kinds stand at -48 and 48, three at -96, 0 and 96.
            icon.RectTransform.AnchoredPosition = new Vector2((i - ((kinds.Length - 1) / 2f)) * KindPitch, 0f);
            // Past the last kind this yields the enum's default, which does no harm as that icon
            // is switched off. Categories other than gold and money show a chest, whose index
            // counts from zero.
            icon.Sprite = kinds.ElementAtOrDefault(i) switch
            {
                RewardCategoryType.Gold => GetRewardSprite(RewardType.Gold, multiplier),
                RewardCategoryType.Money => GetRewardSprite(RewardType.Ticket, multiplier),
                _ => GetChestSprite(multiplier - 1),
            };
        }
    }

    private async Promise PlayThrow()
    {
        // The last throw left the bomb far above, so it goes back to the hand before the thrower
        // is shown.
        m_thrownBomb.AnchoredPosition = new Vector2(180f, 170f);
        m_thrower.SceneObject.SetActive(true);
        await m_thrower.JTAnchoredPosY(170f, AttackFeedbackManager.ThrowSeconds, JTEase.OutBack);
        await m_thrownBomb.JTAnchoredPos(new Vector2(60f, 2600f), 0.45f, JTEase.InQuad);
        // The thrower lingers for 0.4 s after the bomb has gone, then drops within 0.3 s.
        await m_thrower.JTAnchoredPosY(ThrowerHidden, 0.3f, JTEase.InBack).SetDelay(0.4f);
        m_thrower.SceneObject.SetActive(false);
    }
}
