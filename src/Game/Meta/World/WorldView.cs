/*
 * Shows the cities as cards in a scroll list and opens the scene of another city as a preview over
 * the home screen. AddPage hands over the catalog and the list, which OnCreated needs to sort the
 * cities and make their cards. A preview goes from OnViewCityButtonClicked through OpenPreview and
 * ends in OnCloseButtonClicked, which is reached either directly or through a
 * SagaScenePreviewCloseRequest. Between the two, m_currentMetaSceneRef holds the scene and keeps a
 * second preview from starting.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

public readonly record struct TextMaterialSet(CityInfoViewState State, Material? HeaderMaterial, Material? LevelMaterial);

/// <summary>The page with all areas, the first at the bottom. A finished one can be visited from here.</summary>
public sealed class WorldView : SingletonBehaviour<WorldView>,
    IEventHandler<NavigationPageChangedEvent>, IEventHandler<GetCurrentCollectionNameRequest>, IEventHandler<SagaScenePreviewCloseRequest>
{
    private readonly Dictionary<City, CityInfoView> m_cityInfoViews = [];
    private readonly TextMaterialSet[] m_textMaterialSets =
    [
        new(CityInfoViewState.Locked, UiParts.OnBlue, UiParts.OnBlue),
        new(CityInfoViewState.Current, UiParts.OnBlue, UiParts.OnBlue),
        new(CityInfoViewState.Completed, UiParts.OnGreen, UiParts.OnGreen),
        new(CityInfoViewState.CompletedLast, UiParts.OnGreen, UiParts.OnGreen),
    ];

    private AreaCatalog m_catalog = null!;
    /// <summary>
    /// Highest Order first, which is also the order of the cards from the top. The first area is
    /// therefore the last element.
    /// </summary>
    private City[] m_cities = [];
    private ScrollView m_scrollRect = null!;

    /// <summary>Of the area that is being visited.</summary>
    private string? m_currentMetaSceneRef;

    public City CurrentCity => m_catalog.CurrentCity;

    /// <inheritdoc cref="AreaCatalog.NextCity"/>
    public City NextCity => m_catalog.NextCity;

    /// <summary>
    /// Needs OrderCollections to have run with at least one city, as ^1 throws on an empty array.
    /// </summary>
    public bool IsCurrentFirst => CurrentCity == m_cities[^1];

    public bool WillUnlockCollection() =>
        !CurrentCity.IsCurrent || (SagaSceneHandler.Instance.HasNextUpgradableScene(0) && CurrentCity.GetProgress().IsCompleted);

    public Sprite GetBorder(CityInfoView card) => Kit.GetSprite(card.State switch
    {
        CityInfoViewState.Completed or CityInfoViewState.CompletedLast => "upgrade/area_completed",
        CityInfoViewState.Current => "upgrade/area_current",
        _ => "upgrade/area_locked",
    });

    /// <summary>
    /// The set is a struct, so a state without an entry gives a default value with null materials,
    /// not null.
    /// </summary>
    public TextMaterialSet GetTextMaterialSet(CityInfoView card) => Array.Find(m_textMaterialSets, set => set.State == card.State);

    public void OrderCollections() => m_cities = [.. m_catalog.Cities.OrderByDescending(city => city.Order)];

    public void TryCenterInScroll()
    {
        foreach (CityInfoView card in m_cityInfoViews.Values)
            card.UpdateView();
        CenterInScroll(CurrentCity);
    }

    /// <summary>
    /// The city must have a card from OnCreated, otherwise the dictionary lookup throws.
    /// </summary>
    public void CenterInScroll(City city)
    {
        // The cards have no places before the list has been laid out.
        EngineHost.Current.Ui.Layout.Rebuild(m_scrollRect.Content);
        m_scrollRect.JumpTo(m_scrollRect.GetPositionOf(m_cityInfoViews[city].Transform));
    }

    /// <summary>Shows the area over the home screen until the player asks to go back.</summary>
    public async Promise OnViewCityButtonClicked(City city)
    {
        // Scenes are counted from the first area, the array from the last, so the index is turned
        // round. Of five cities, the one at position 0 gets scene 4 and the one at position 4 gets
        // scene 0.
        int index = m_cities.Length - 1 - Array.IndexOf(m_cities, city);
        SagaSceneHandler host = SagaSceneHandler.Instance;
        // Turned away are a second preview, the scene at the handler's own current index, and an
        // index that has no scene.
        if (m_currentMetaSceneRef is not null || index == host.GetIndexClamped() || !host.TryGetSceneReference(index, out SceneReference scene))
            return;
        if (!DI.TryResolve<SagaCamera>(out SagaCamera? camera) || scene.Reference is null)
        {
            Log.Error(camera is null ? "SagaCamera is not found." : "Scene reference is null");
            return;
        }

        // The matching UnblockInput is in OnCloseButtonClicked, so from here on each way out has
        // to lead there.
        GlobalInputBlocker.Instance.SetBlockable(true);
        GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);
        // Set before the first await, so that another tap during loading is already refused by the
        // check above.
        m_currentMetaSceneRef = scene.Reference;
        try
        {
            await OpenPreview(scene.Reference, camera);
        }
        finally
        {
            // A scene that isn't enabled after OpenPreview, because loading threw or the details
            // were missing, is cleaned up here. An enabled one stays until a close request
            // arrives.
            if (!ScenePrefabManager.IsEnabled(scene.Reference))
                await OnCloseButtonClicked();
        }
    }

    /// <summary>
    /// The hold lasts to the end of the method, so input comes back only after the unload, and also
    /// when the unload throws.
    /// </summary>
    public async Promise OnCloseButtonClicked()
    {
        using ScreenHold hold = new ScreenHold().OnRelease(GlobalInputBlocker.Instance.UnblockInput);
        if (m_currentMetaSceneRef is not null)
            await ScenePrefabManager.UnloadAsync(m_currentMetaSceneRef);
        // Cleared only after the unload, so no new preview can start while the old scene is still
        // going away.
        m_currentMetaSceneRef = null;
        EventManager.Global.SendEvent(new SagaCameraResetRequest());
    }

    public void OnEventReceived(ref NavigationPageChangedEvent evt)
    {
        if (evt.Page == 0)
            TryCenterInScroll();
    }

    /// <summary>
    /// The event is passed by ref, so the sender finds the answer in its own copy.
    /// </summary>
    public void OnEventReceived(ref GetCurrentCollectionNameRequest evt) => evt.CityName = CurrentCity.Name;

    public void OnEventReceived(ref SagaScenePreviewCloseRequest evt)
    {
        // An event handler can't await, so the closing runs on by itself.
        OnCloseButtonClicked().Forget();
        // OpenPreview adds this listener anew for each preview that opens, so it has to go with
        // each close.
        EventManager.Global.RemoveListener<SagaScenePreviewCloseRequest>(this);
    }

    /// <param name="barHeight">How much of the page's foot is covered.</param>
    internal static WorldView AddPage(RectTransform page, float barHeight)
    {
        page.AddPageHeader("Tallbrook", "ui/tab_map");
        RectTransform room = page.AddArea("Areas", new Padding(0f, 0f, Kit.PageHeaderHeight, barHeight));
        ScrollView list = room.AddScrollList(spacing: 8f, new Padding(0f, 0f, 48f, 72f));
        return room.SceneObject.AddComponent<WorldView>(v =>
        {
            v.m_catalog = AreaCatalog.Default;
            v.m_scrollRect = list;
        });
    }

    protected override void OnCreated()
    {
        // Without the instance there are no listeners and no cards.
        if (!SetupInstance(persistOnLoad: false))
            return;
        this.Listen<NavigationPageChangedEvent>();
        this.Listen<GetCurrentCollectionNameRequest>();
        OrderCollections();
        foreach (City city in m_cities)
        {
            m_cityInfoViews[city] = CityInfoView.Add(m_scrollRect.Content);
            m_cityInfoViews[city].SetCity(city);
            // A trail stands between cards but not below the last: three cities get two trails.
            if (city != m_cities[^1])
                m_scrollRect.Content.AddIcon("upgrade/trail", 100f);
        }

        // Sent last, when each city has its card.
        EventManager.Global.SendEvent(new CityManagerSetupEvent());
    }

    protected override void OnEnabled() => TryCenterInScroll();

    private async Promise OpenPreview(string scene, SagaCamera camera)
    {
        // Loaded disabled, so that layer, camera bounds, sorting and buildings are set before
        // EnableAsync shows the scene.
        await ScenePrefabManager.LoadAsync(scene, LoadMode.InstantiateDisabled);
        // Leaving here keeps the scene disabled, which the caller takes as the sign to close it
        // again.
        if (ScenePrefabManager.GetSceneInstance(scene)?.GetComponent<AttackMetaSceneDetails>() is not { } details)
            return;
        details.SceneObject.SetLayerRecursively(ObjectLayers.IndexOf("UI"));
        camera.SetCameraBounds(details, ignoreLeague: true);
        details.SortingGroup.Enabled = true;
        foreach (Building building in details.Buildings)
            building.InitializeForUser();
        await ScenePrefabManager.EnableAsync(scene);
        UIStatesDbConstants.UpgradableSceneClosePopup?.Enter();
        EventManager.Global.AddListener<SagaScenePreviewCloseRequest>(this);
    }
}
