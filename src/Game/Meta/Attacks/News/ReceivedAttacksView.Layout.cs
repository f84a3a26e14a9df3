/*
 * Builds the news screen and holds the references to its parts; the other half of the class drives
 * them. Add assembles everything under a root that is off, wires the buttons, and turns the root
 * on last. Two pairs of parts share a place: the shield and gold counters, swapped during a claim,
 * and the attack count and attack meter, chosen by the attack mode.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class ReceivedAttacksView
{
    /// <summary>
    /// Place of the shield and gold counters; its mirror image, (280, 570), holds the attack count
    /// or the meter.
    /// </summary>
    private static readonly Vector2 s_counterPlace = new(-280f, 570f);

    private ScrollView m_list = null!;
    private RectTransform m_abGroup2ProgressBar = null!;
    private SceneObject m_abGroup1Object = null!;
    private SceneObject m_abGroup2Object = null!;
    private SceneObject m_quietDay = null!;
    /// <summary>
    /// Kept apart from the list of received attacks, so clearing the rows leaves it in place.
    /// </summary>
    private OpponentView m_randomOpponentView = null!;
    private AnimationGroup m_panelAnimation = null!;
    private AnimationBase m_shieldAnimation = null!;
    private AnimationBase m_goldAnimation = null!;
    private RewardCounter m_gold = null!;
    private RewardFlight m_goldFlight = null!;
    private Transform m_rewardCollectTarget = null!;

    public HighlightableButton AttackButtonHighlightable { get; private set; } = null!;

    internal static void Add(Transform parent)
    {
        // Off while it is put together, so that nothing half-built is seen.
        SceneObject root = parent.AddScreen("News", CanvasOrder.Bars + 10, isActive: false).SceneObject;
        ReceivedAttacksView view = root.AddComponent<ReceivedAttacksView>();
        GraphicAlphaAnimation fade = AttackScreens.AddFade(root.Transform.AddFill(Kit.Dim));
        // The same time that HideAsync waits before it switches the screen off, so the fade can
        // finish.
        fade.OutDuration = HideSeconds;
        RectTransform panel = root.Transform.AddFrame(new Vector2(PopupKit.Width, 1500f));
        // The dimmed background and the panel's pop are one group and so come and go in one call.
        view.m_panelAnimation = panel.SceneObject.AddComponent<AnimationGroup>(group => group.Animations = [fade, panel.AddPop()]);
        panel.AddRibbon("City News", Hue.Blue, new Vector2(0f, 745f), 720f);
        panel.AddRoundButton("ui/info", place: new Vector2(-460f, 730f)).Clicked.Add(view.OnInfoButtonClicked);
        panel.AddCloseButton(new Vector2(460f, 730f)).Clicked.Add(view.Close);
        view.AddCounters(panel);
        view.m_list = panel.AddRect("Attacks", new Vector2(0f, 20f), new Vector2(900f, 980f)).AddScrollList(12f);
        view.m_randomOpponentView = OpponentView.AddNews(view.m_list.Content, "Choose", tellsOfAttack: false);
        // Shown by Show only when there is no received attack; the random row doesn't count.
        view.m_quietDay = AddQuietDay(panel);
        view.AttackButtonHighlightable = HighlightableButton.Add(panel.AddButton("Attack", place: new Vector2(0f, -585f), icon: "ui/attack"));
        view.AttackButtonHighlightable.Button.Clicked.Add(view.OnAttackButtonClicked);
        // Turning it on lets OnCreated bind the view, which then switches the screen off again
        // until Show.
        root.SetActive(true);
    }

    private static SceneObject AddQuietDay(Transform panel)
    {
        RectTransform column = panel.AddColumn(16f, new Vector2(0f, -60f));
        column.AddImage("notices/quiet_day", Vector2.Zero);
        column.AddText("All is quiet", TextLook.Heading.Sized(60f));
        column.AddParagraph("Cities that hit you wait here for revenge.");
        return column.SceneObject;
    }

    private void AddCounters(RectTransform panel)
    {
        // The two counters lie on top of each other. SwapCounters animates one in and the other
        // out.
        m_shieldAnimation = panel.AddPill("ui/shield", UserInventory.Default.ShieldCountVariable, s_counterPlace).Rect.AddPop();
        Pill gold = panel.AddPill("ui/coin", UserInventory.Default.GoldVariable, s_counterPlace);
        m_goldAnimation = gold.Rect.AddPop();
        // Made from the pill's own icon and number, so the flying coins arrive at the counter the
        // player sees.
        m_gold = RewardCounter.Add(gold.Icon, gold.Counter);
        m_goldFlight = LevelRewardAnimationData.For("rewards/flight_gold", FlyingIcons.Coin, m_gold);
        // An empty rect 110 to the left of the counter's middle, at (-390, 570), for the coins to
        // fly to.
        m_rewardCollectTarget = panel.AddRect("Coin target", s_counterPlace - new Vector2(110f, 0f), Vector2.Zero);

        Vector2 opposite = s_counterPlace with { X = -s_counterPlace.X };
        m_abGroup1Object = panel.AddPill("ui/attack", UserInventory.Default.AttackCountVariable, opposite).Rect.SceneObject;
        // The full meter has one step's width for each point of progress. RefreshVisuals uses the
        // same step width for the fill, so the two always agree.
        float width = AttackDataManager.MaxAttackProgress * m_abGroup2ProgressStepWidth;
        // 16 wider than the fill, which leaves a rim of 8 at each end.
        RectTransform meter = panel.AddImage("ui/bar_body", opposite, new Vector2(width + 16f, 62f)).RectTransform;
        m_abGroup2Object = meter.SceneObject;
        // The pivot goes to the left edge, and the bar is placed half a width left of the middle.
        // A change of its width then moves only the right end.
        m_abGroup2ProgressBar = meter.AddImage("ui/bar_fill", Vector2.Zero, new Vector2(width, 46f)).RectTransform;
        (m_abGroup2ProgressBar.Pivot, m_abGroup2ProgressBar.AnchoredPosition) = (new Vector2(0f, 0.5f), new Vector2(-width / 2f, 0f));
    }
}
