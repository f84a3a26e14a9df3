/*
 * Builds the main menu's pages as one row, each a screen wide, and moves the row so that the
 * chosen page fills the view. SetSelected and OnEnabled both go through Select, which stores the
 * index, sets which page can be used, and then tweens the row or places it at once. Which pages
 * are active is not derived from the index but from the row's position, which RefreshPages reads
 * again in every late update.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>Slides the row of pages, and keeps only those active that can be seen. Only the chosen one answers.</summary>
public sealed class MainMenuPageController : Component
{
    /// <summary>
    /// These numbers index s_pageNames and also the tabs of NavigationBar, so pages can be
    /// reordered only in all of these places together.
    /// </summary>
    public const int ShopPage = 0;
    public const int HomePage = 2;
    public const int PageCount = 5;

    private const float PageWidth = Canvas.ReferenceWidth;

    private static readonly string[] s_pageNames = ["Shop page", "Ranks page", "Home page", "Teams page", "World page"];

    private RectTransform m_root = null!;
    private TweenHandle m_tweenHandle;

    public float AnimDuration { get; set; } = 0.5f;

    public JTEase AnimEase { get; set; } = JTEase.OutQuad;

    public IReadOnlyList<Canvas> Canvases { get; private set; } = [];

    public int SelectedIndex { get; private set; } = HomePage;

    /// <summary>Only an animated change is announced.</summary>
    public void SetSelected(int index, bool animate)
    {
        if (index == SelectedIndex)
            return;
        Select(index, animate);
    }

    internal static MainMenuPageController Add(Transform parent)
    {
        Canvas canvas = parent.AddScreen("Pages", CanvasOrder.Page);
        RectTransform root = canvas.Transform.AddArea("Row");
        Canvas[] pages = [.. Enumerable.Range(0, PageCount).Select(index =>
        {
            RectTransform page = root.AddArea(s_pageNames[index]);
            // Home lies at 0, so the shop starts two widths to the left and page 4 two widths to
            // the right.
            page.AnchoredPosition = new Vector2((index - HomePage) * PageWidth, 0f);
            page.SceneObject.AddComponent<CanvasGroup>();
            return page.SceneObject.AddComponent<Canvas>();
        })];
        return canvas.SceneObject.AddComponent<MainMenuPageController>(p =>
        {
            p.m_root = root;
            p.Canvases = pages;
        });
    }

    protected override void OnEnabled()
    {
        if (SelectedIndex != HomePage)
            Select(HomePage, animate: false);
    }

    protected override void OnLateUpdate() => RefreshPages();

    protected override void OnDestroyed() => m_tweenHandle.Kill();

    private void Select(int index, bool animate)
    {
        // A slide still under way would go on moving the row against the new target.
        m_tweenHandle.Kill();
        SelectedIndex = index;
        foreach ((int i, Canvas page) in Canvases.Index())
            page.SceneObject.GetComponent<CanvasGroup>()!.IsInteractable = i == index;
        if (index == ShopPage && DI.TryResolve<ShopManager>(out ShopManager? shop))
            shop.SetOpenContext(ShopOpenContext.MainMenu);

        // The row moves opposite to the page: for page 4 it goes to -2 widths, which brings that
        // page's +2 widths to 0.
        Vector2 target = new(PageWidth * (HomePage - index), 0f);
        if (animate)
        {
            m_tweenHandle = m_root.JTAnchoredPos(target, AnimDuration, AnimEase);
            EventManager.Global.SendEvent(new NavigationPageChangedEvent(index));
        }
        else
        {
            m_root.AnchoredPosition = target;
            RefreshPages();
        }
    }

    private void RefreshPages()
    {
        // This inverts the target formula. Halfway from page 3 to page 4 the row is at -1.5
        // widths, which gives 3.5, so pages 3 and 4 are active. At rest the neighbours are 1 away,
        // and the limit just below 1 keeps them off despite rounding.
        float pageInView = HomePage - (m_root.AnchoredPosition.X / PageWidth);
        for (int i = 0; i < Canvases.Count; i++)
            Canvases[i].SceneObject.SetActive(Math.Abs(i - pageInView) < 0.9999f);
    }
}
