/*
 * Builds a shop's item views from the catalogue of IAPManager, either on creation or, if the
 * catalogue isn't ready yet, when its event arrives. Initialize then runs three steps in a fixed
 * order: the items are sorted into sections, the scene's sections are found, and views are made
 * where the two meet. Later refreshes make no views; they only update the existing ones and
 * rebuild the sections around them.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Economy;

/// <summary>Fills a shop's sections with a view for each item of the catalogue. The views are made once.</summary>
public abstract class BaseShopManager<T> : SingletonBehaviour<T>, IEventHandler<IAPManagerInitializeEvent>
    where T : BaseShopManager<T>, new()
{
    /// <summary>
    /// Raised by RefreshLoadedViews after the sections are rebuilt, but not by RefreshLayouts
    /// alone, which is what an expired product calls.
    /// </summary>
    public event Action? OnLayoutsRefreshed;

    public ShopItemVisualData[] ShopItemVisuals { get; set; } =
    [
        new(ShopItemViewType.ListItemLarge, LargeListItemView.Template),
        new(ShopItemViewType.ListItemSmall, ListShopItemView.Template),
        new(ShopItemViewType.GridItem, GridShopItemView.Template),
    ];

    public Dictionary<string, BaseShopItemView> ViewsByProductId { get; set; } = new(32);

    /// <summary>Sections and items in the order in which they show.</summary>
    public OrderedDictionary<ShopItemContentCategory, List<ShopItem>> LoadedItems { get; } = [];

    public Dictionary<ShopItemContentCategory, ShopItemLayoutGroup> Layouts { get; } = [];

    public Dictionary<ShopItemViewType, List<BaseShopItemView>> LoadedViews { get; } = [];

    private IEnumerable<BaseShopItemView> Views => LoadedViews.Values.SelectMany(views => views);

    /// <summary>
    /// The last step reads what the first two have filled. It adds views without removing earlier
    /// ones, so a second call would show each item twice.
    /// </summary>
    public void Initialize()
    {
        LoadData();
        PreInitializeLayouts();
        InitializeLayouts();
    }

    public void LoadData()
    {
        LoadedItems.Clear();
        // GroupBy yields groups in the order in which their keys first appear, so this sort is
        // what puts the sections in the order of the enum. Items of equal priority keep their
        // catalogue order, as OrderBy is stable.
        IEnumerable<ShopItem> items = IAPManager.Instance.ShopItems.Values.OrderBy(item => item.Category);
        foreach (IGrouping<ShopItemContentCategory, ShopItem> section in items.GroupBy(item => item.Category))
            LoadedItems.Add(section.Key, [.. section.OrderBy(item => item.Priority)]);
    }

    public void FillLayouts(IEnumerable<ShopItemLayoutGroup> groups)
    {
        Layouts.Clear();
        // Of two groups with one category the later is kept.
        foreach (ShopItemLayoutGroup group in groups)
            Layouts[group.Category] = group;
    }

    /// <exception cref="KeyNotFoundException">The shop has no section for a category of the catalogue.</exception>
    public void InitializeLayouts()
    {
        DateTime now = EngineHost.Current.Clock.LocalNow;
        foreach ((int position, (ShopItemContentCategory category, List<ShopItem> items)) in LoadedItems.Index())
        {
            ShopItemLayoutGroup section = Layouts[category];
            // Counts only categories that the catalogue has: with bundles and currency but no
            // special offers, bundles take 0 and currency 1.
            section.Transform.SiblingIndex = position;
            // Offers are checked again because time may have passed since the catalogue was read.
            // Skipped items still stay in LoadedItems.
            foreach (ShopItem item in items.Where(item => item.IsOfferedAt(now) && !item.ExcludeFromShop))
                AddView(section, item);
        }

        // Runs over all sections, also those without a category in the catalogue, and only after
        // every view is in place.
        foreach (ShopItemLayoutGroup section in Layouts.Values)
            section.HideEmptyLayouts();
        OnLayoutsInitialized();
    }

    /// <summary>Shows what is on offer now.</summary>
    public void RefreshLoadedViews()
    {
        if (LoadedViews.Count == 0)
            return;

        foreach (BaseShopItemView view in Views)
            view.RefreshVisibility();
        RefreshLayouts();
        OnLayoutsRefreshed?.Invoke();
    }

    public void RefreshLayouts()
    {
        foreach (ShopItemLayoutGroup section in Layouts.Values)
            section.ForceRebuildLayout();
    }

    public void SetOpenContext(ShopOpenContext context)
    {
        foreach (BaseShopItemView view in Views)
            view.ShopOpenContext = context;
    }

    /// <summary>
    /// Array.Find gives a default struct when nothing matches, and its null template turns into
    /// false here.
    /// </summary>
    public bool TryGetViewPrefab(ShopItemViewType viewType, [NotNullWhen(true)] out Template? template) =>
        (template = Array.Find(ShopItemVisuals, visual => visual.ViewType == viewType).ViewPrefab) is not null;

    public virtual void OnProductExpired(ShopItem item) => RefreshLayouts();

    public virtual void OnEventReceived(ref IAPManagerInitializeEvent evt)
    {
        if (!evt.IsInitialized)
            return;

        // Stops listening so that a later event can't fill the shop again. A failed initialization
        // returns above and leaves the listener in place for the next event.
        EventManager.Global.RemoveListener<IAPManagerInitializeEvent>(this);
        Initialize();
    }

    protected override void OnCreated()
    {
        // An instance that isn't accepted binds nothing and builds no views.
        if (!SetupInstance(persistOnLoad: false))
            return;

        // Bound before Initialize, which sends ShopItemsLoadedEvent, so the manager is already
        // registered when handlers of that event run.
        DI.Bind((T)this);
        if (IAPManager.IsReady)
            Initialize();
        else
            this.Listen<IAPManagerInitializeEvent>();
    }

    protected override void OnDestroyed() => DI.Dispose<T>();

    /// <summary>Finds the scroll and the sections below the manager.</summary>
    protected virtual void PreInitializeLayouts()
    {
        ShopScroll scroll = SceneObject.GetComponentInChildren<ShopScroll>(includeInactive: true)!;
        scroll.SetManager(this);
        OnLayoutsRefreshed += scroll.TryAdjustSize;
        FillLayouts(scroll.LayoutGroups);
    }

    /// <summary>
    /// An override that leaves out the base call also leaves out the event.
    /// </summary>
    protected virtual void OnLayoutsInitialized() => EventManager.Global.SendEvent(new ShopItemsLoadedEvent(this));

    private void AddView(ShopItemLayoutGroup section, ShopItem item)
    {
        // An item whose view type has no template is left out without an error, and doesn't switch
        // its section on.
        if (!TryGetViewPrefab(item.ViewType, out Template? template))
            return;

        section.SceneObject.SetActive(true);
        BaseShopItemView view = template.Instantiate(section.GetParentTransform(item.ViewType)).GetComponent<BaseShopItemView>()!;
        view.SetData(item, OnProductExpired);
        // Makes the list for the first view of a type and leaves an existing one untouched, so the
        // next line can add without a check.
        LoadedViews.TryAdd(item.ViewType, []);
        LoadedViews[item.ViewType].Add(view);
        ViewsByProductId[item.StoreId] = view;
    }
}

public readonly record struct ShopItemVisualData(ShopItemViewType ViewType, Template ViewPrefab);
