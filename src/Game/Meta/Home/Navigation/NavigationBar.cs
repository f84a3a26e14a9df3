/*
 * Keeps the chosen page and lays out the bar around it. Clicks and page change requests both end
 * in OnButtonClick, which stores the index, tells the listeners, moves the pager, and switches the
 * wheel between its two states. The layout itself is eased: OnButtonClick sets m_shouldUpdate, and
 * OnUpdate then calls Ease until the highlight and the dividers have arrived. SmallSize, LargeSize
 * and GetLeftEdge compute the targets from SelectedIndex, so that must be set before they are
 * used.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Analytics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>The five buttons that choose the page. The chosen one is wider, and the middle one is the play wheel.</summary>
public sealed partial class NavigationBar :
    Component,
    IEventHandler<NavBarAnimationRequest>,
    IEventHandler<NavigationPageChangeRequest>,
    IEventHandler<ChangeNavigationBarLockStateRequest>
{
    private const int Home = MainMenuPageController.HomePage;

    private static readonly int s_open = AnimatorHash.Of("open");

    private MainMenuPageController m_pageController = null!;
    private Canvas m_canvas = null!;
    private SlidingPanel m_root = null!;
    private RectTransform m_highlight = null!;
    private RectTransform[] m_dividers = [];
    private NavigationTab[] m_tabs = [];
    /// <summary>
    /// Set by a click and cleared by Ease, so a bar at rest costs no layout work.
    /// </summary>
    private bool m_shouldUpdate;
    /// <summary>
    /// False until the first selection of home in OnEnabled is done, which keeps that selection
    /// from being reported as a page change.
    /// </summary>
    private bool m_initialized;

    public event Action<int>? OnSelectedIndexChanged;

    /// <summary>Hears which page the player leaves and which he enters.</summary>
    public IConsumer<(int Page, bool IsShown)>? NavigationToggleConsumer { get; set; }

    /// <summary>The width of the chosen button beside that of the others.</summary>
    public float LargeButtonSizeMultiplier { get; set; } = 1.25f;

    /// <summary>Height of the two dividers beside the play wheel at home.</summary>
    public float DividerSmallSize { get; set; }

    public float DividerBigSize { get; set; } = 120f;

    /// <summary>One for each button, or none. That of the chosen page has its parameter "open" set.</summary>
    public IReadOnlyList<Animator> Animators { get; set; } = [];

    public PlayWheel Wheel { get; private set; } = null!;

    public Button PlayButton => Wheel.Button;

    /// <summary>Whether a press would meet the play button, which only a home screen with nothing over it lets through.</summary>
    public bool IsPlayInReach => m_canvas.Camera is { } camera
        && EngineHost.Current.Ui.Find(camera.WorldToPixel(PlayButton.Transform.Position))?.SceneObject.GetComponentInParent<Button>() == PlayButton;

    public int SelectedIndex { get; private set; } = Home;

    /// <summary>Set on request. The buttons answer all the same; <see cref="SetButtonsInteractable"/> stops them.</summary>
    public bool IsLocked { get; private set; }

    /// <summary>
    /// One large and n - 1 small buttons fill the whole width. With five tabs and a multiplier of
    /// 1.6, a small one takes 1/5.6 of it, about 17.9 %, and the large one about 28.6 %.
    /// </summary>
    private float SmallSize => Canvas.ReferenceWidth / (LargeButtonSizeMultiplier + m_tabs.Length - 1);

    private float LargeSize => SmallSize * LargeButtonSizeMultiplier;

    public void OnButtonClick(int i)
    {
        // Read before SetSelectedIndex overwrites it; the consumer and the animators both need the
        // page that is left.
        int previous = SelectedIndex;
        if (m_initialized && i != previous)
        {
            NavigationToggleConsumer?.Consume((previous, false));
            NavigationToggleConsumer?.Consume((i, true));
        }

        m_shouldUpdate = true;
        SetSelectedIndex(i);
        // The width jumps to its final value, while the x is left to Ease.
        m_highlight.SizeDelta = m_highlight.SizeDelta with { X = LargeSize };
        // The pager ignores its current page, so choosing the same page again starts no slide and
        // sends no event.
        m_pageController.SetSelected(i, animate: true);
        AppPerformanceMonitor.StartMonitoring($"main_page_{i:00}");
        // Closing comes before opening, so that a repeated choice of the same page ends with the
        // parameter set. A missing animator is skipped.
        Animators.ElementAtOrDefault(previous)?.SetBool(s_open, false);
        Animators.ElementAtOrDefault(i)?.SetBool(s_open, true);
        // At home the play wheel takes the place of the label and the highlight, so both are
        // hidden there.
        m_tabs[Home].Label.SceneObject.SetActive(i != Home);
        m_tabs[Home].Button.AnswersEscape = i != Home;
        m_highlight.SceneObject.SetActive(i != Home);
        Wheel.SwapPlayButtonStatus(i == Home);
    }

    /// <summary>Tells the listeners, and moves nothing.</summary>
    public void SetSelectedIndex(int i)
    {
        SelectedIndex = i;
        OnSelectedIndexChanged?.Invoke(i);
    }

    public void AnimateNavBar(bool isVisible) => m_root.Slide(isVisible);

    [PublicAPI]
    public void SetButtonsInteractable(bool isInteractable)
    {
        foreach (NavigationTab tab in m_tabs)
            tab.Button.IsInteractable = isInteractable;
    }

    /// <summary>Lifts the bar above the overlay of a tutorial.</summary>
    [PublicAPI]
    public void BringToFront() => m_canvas.SortingOrder = CanvasOrder.AboveTutorial;

    [PublicAPI]
    public void SendToBack() => m_canvas.SortingOrder = CanvasOrder.Bars;

    public void OnEventReceived(ref NavBarAnimationRequest evt) => AnimateNavBar(evt.IsVisible);

    public void OnEventReceived(ref NavigationPageChangeRequest evt) => OnButtonClick(evt.Page);

    public void OnEventReceived(ref ChangeNavigationBarLockStateRequest evt) => IsLocked = evt.IsLocked;

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<NavBarAnimationRequest>();
        this.Listen<NavigationPageChangeRequest>();
        this.Listen<ChangeNavigationBarLockStateRequest>();
    }

    protected override void OnEnabled()
    {
        OnButtonClick(Home);
        // A full second gives a share of 1, so everything jumps to its place instead of sliding in
        // from the start values.
        Ease(1f);
        m_initialized = true;
    }

    protected override void OnUpdate()
    {
        if (m_shouldUpdate)
            Ease(EngineHost.Current.Clock.DeltaTime);
    }

    /// <summary>
    /// Enabling again selects home once more, and that must not count as a page change either.
    /// </summary>
    protected override void OnDisabled() => m_initialized = false;

    /// <returns>How far it still has to go.</returns>
    private static float MoveX(RectTransform rect, float target, float share)
    {
        rect.AnchoredPosition = rect.AnchoredPosition with { X = float.Lerp(rect.AnchoredPosition.X, target, share) };
        return Math.Abs(target - rect.AnchoredPosition.X);
    }

    /// <summary>
    /// Tabs after the chosen one are pushed right by the extra width. With home chosen and a
    /// multiplier of 1.6, tab 3 starts at 3.6 small widths from the left end. The result is
    /// measured from the middle of the bar. One past the last index gives the right end, which
    /// GetMiddle needs.
    /// </summary>
    private float GetLeftEdge(int index) => (index * SmallSize) + (index > SelectedIndex ? LargeSize - SmallSize : 0f) - (Canvas.ReferenceWidth / 2f);

    private float GetMiddle(int index) => (GetLeftEdge(index) + GetLeftEdge(index + 1)) / 2f;

    private void Ease(float seconds)
    {
        // Each frame covers a share of the way that is left, so the movement slows towards its
        // end. At 1/60 s this is about 0.17, and 0.2 for the faster highlight. The cap at 1 keeps
        // a long frame from shooting past the target.
        float share = Math.Min(seconds * 10f, 1f);
        float wayLeft = MoveX(m_highlight, GetMiddle(SelectedIndex), Math.Min(seconds * 12f, 1f));
        for (int i = 0; i < m_dividers.Length; i++)
        {
            RectTransform divider = m_dividers[i];
            wayLeft = Math.Max(wayLeft, MoveX(divider, GetLeftEdge(i + 1), share));
            // The pattern covers both numbers, so this means dividers 1 and 2, on the left and
            // right edge of the home tab, and these only while home is chosen.
            float height = SelectedIndex == Home && i is Home - 1 or Home ? DividerSmallSize : DividerBigSize;
            divider.SizeDelta = divider.SizeDelta with { Y = float.Lerp(divider.SizeDelta.Y, height, share) };
        }

        for (int i = 0; i < m_tabs.Length; i++)
            EaseTab(i, share);
        // Must follow the loop above, which has just moved the home icon whose x is read here.
        Wheel.Follow(m_tabs[Home].Icon.AnchoredPosition.X, share);

        // Floats of this size can't come much closer.
        m_shouldUpdate = wayLeft > 0.01f;
    }

    private void EaseTab(int index, float share)
    {
        (Button button, RectTransform icon, UiText label, NavigationBarIconData data) = m_tabs[index];
        bool isSelected = index == SelectedIndex;
        RectTransform rect = button.SceneObject.RectTransform;
        MoveX(rect, GetMiddle(index), share);
        float x = rect.AnchoredPosition.X;
        // The icon takes the button's x as it is after the move, and the label does so below with
        // a share of 1, so the three stay in line while only the y is eased.
        icon.AnchoredPosition = new Vector2(x, float.Lerp(icon.AnchoredPosition.Y, isSelected ? data.SelectedYPosition : data.UnselectedYPosition, share));
        MoveX(label.RectTransform, x, 1f);
        // The home tab keeps the sizes it was built with, since the wheel is what is seen there
        // and it scales itself.
        if (index == Home)
            return;
        rect.SizeDelta = rect.SizeDelta with { X = float.Lerp(rect.SizeDelta.X, isSelected ? LargeSize : SmallSize, share) };
        icon.SizeDelta = Vector2.Lerp(icon.SizeDelta, isSelected ? data.SelectedSize : data.UnselectedSize, share);
    }
}
