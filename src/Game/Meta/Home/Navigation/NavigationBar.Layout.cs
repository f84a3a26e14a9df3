/*
 * Builds the navigation bar's objects and hands them to the component that runs them. Add creates
 * the background, dividers, highlight, tabs and play wheel under one sliding root, then fills the
 * private fields of the NavigationBar, and last connects the clicks and the analytics. Most sizes
 * and places start as zero or a rough value here, because the bar's easing code sets them when it
 * is enabled.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class NavigationBar
{
    private static readonly NavigationBarIconData s_iconData = new(56f, new Vector2(170f), 8f, new Vector2(116f));

    /// <summary>
    /// The position in this list is the page number that a click passes on, so the order must match
    /// the page constants. Home has no icon because the play wheel stands in its place.
    /// </summary>
    private static readonly (string Label, string? Icon)[] s_pages =
        [("Shop", "ui/tab_shop"), ("Ranks", "ui/tab_ranks"), ("Home", null), ("Teams", "ui/tab_team"), ("World", "ui/tab_map")];

    internal static NavigationBar Add(Transform parent, MainMenuPageController pager)
    {
        const float Middle = HomeLayout.BarHeight / 2f;
        Canvas canvas = parent.AddScreen("Navigation bar", CanvasOrder.Bars);
        RectTransform root = canvas.Transform.AddRect("Bar", Vector2.Zero, Vector2.Zero).Pin(Alignment.Bottom, 0f, Middle);
        root.AddImage("home/bar", new Vector2(0f, 5f), new Vector2(Canvas.ReferenceWidth + 8f, 216f));
        // Five tabs have four gaps, and divider i belongs to the left edge of tab i + 1.
        RectTransform[] dividers = [.. Enumerable.Range(1, s_pages.Length - 1).Select(_ => AddDivider(root))];
        // The width starts at 0 and is set by OnButtonClick, which knows the size of the chosen
        // tab.
        RectTransform highlight = root.AddImage("ui/tab_on", new Vector2(0f, 12f), new Vector2(0f, 236f)).RectTransform;
        NavigationTab[] tabs = [.. s_pages.Select(page => AddTab(root, page.Label, page.Icon))];
        PlayWheel wheel = PlayWheel.Add(root);
        SlidingPanel slide = root.SceneObject.AddComponent<SlidingPanel>(s =>
        {
            s.VisiblePosition = Middle;
            s.HiddenPosition = -360f;
            s.AnimationInDelay = 0.075f;
        });

        // On an object after the wheel, which must be ready when the bar selects home.
        NavigationBar bar = new SceneObject("Logic", canvas.Transform).AddComponent<NavigationBar>(b =>
        {
            b.m_pageController = pager;
            b.m_canvas = canvas;
            b.m_root = slide;
            b.Wheel = wheel;
            b.m_highlight = highlight;
            b.m_dividers = dividers;
            b.m_tabs = tabs;
            b.LargeButtonSizeMultiplier = 1.6f;
        });
        bar.NavigationToggleConsumer = bar.ReportAtHome(AnalyticsToggleType.Main_Page);
        // The loop variable is new in each round, so each handler keeps its own index.
        foreach ((int index, NavigationTab tab) in tabs.Index())
            tab.Button.Clicked.Add(() => bar.OnButtonClick(index));
        bar.SceneObject.AddComponent<AnalyticsClockNavigationBarContextSetter>(s =>
        {
            s.NavigationBar = bar;
            s.CurrentContextNameVariable = Variable.Get<StringVariable>("String_CurrentContextName");
        });
        return bar;
    }

    private static RectTransform AddDivider(Transform root)
    {
        UiImage divider = root.AddImage("ui/white", new Vector2(0f, -12f), new Vector2(5f, 0f));
        divider.Color = Color.FromHex("#123a7e").WithAlpha(0.55f);
        return divider.RectTransform;
    }

    private static NavigationTab AddTab(Transform root, string label, string? sprite)
    {
        // Home gets an empty rect instead of null, since the easing moves every tab's icon and the
        // wheel takes its x from this one.
        RectTransform icon = sprite is null ? root.AddRect("Icon", Vector2.Zero, Vector2.Zero) : root.AddIcon(sprite, 0.1f).RectTransform;
        UiText text = root.AddText(label, TextLook.Label.Sized(32f), new Vector2(0f, -71f), 190f);
        // This image is made fully transparent and serves as the area to press. Its width of 200
        // is a start value that the easing replaces, except for home.
        UiImage area = root.AddImage("ui/white", Vector2.Zero, new Vector2(200f, HomeLayout.BarHeight));
        area.Color = default;
        area.SceneObject.Name = label;
        SoundingButton button = area.AsButton();
        // The icon is not a child of the button, so it has to be named as the part that shrinks.
        button.Shrinking = icon;
        return new NavigationTab(button, icon, text, s_iconData);
    }
}
