using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>The panel on which the player spends tickets on the buildings of the current area.</summary>
public sealed partial class UpgradeProgressView : Component, IEventHandler<BeforeSagaSceneChangeEvent>
{
    /// <summary>As a share of the view's width.</summary>
    private const float LongestTapWay = 0.25f;

    private const float LongestTapSeconds = 0.5f;

    private readonly Dictionary<BuildingDetails, BuildingInteractionButton> m_buildingInteractionButtons = [];
    private Vector2? m_mouseDownPos;
    private double m_mouseDownTime;

    /// <summary>One for each building of an area, in their order.</summary>
    public List<BuildingInteractionButton> BuildingInteractionButtons { get; } = [];

    public bool IsActive { get; private set; }

    /// <summary>From when the panel has come in until it has gone out.</summary>
    public bool HasActivateAnimationCompleted { get; private set; }

    public void SetupBuildingInteractionButtons(Building[] buildings)
    {
        for (int i = 0; i < BuildingInteractionButtons.Count; i++)
        {
            BuildingInteractionButtons[i].SetBuilding(buildings[i]);
            m_buildingInteractionButtons[buildings[i].Details] = BuildingInteractionButtons[i];
        }
    }

    /// <exception cref="KeyNotFoundException">The building is not of the current area.</exception>
    public BuildingInteractionButton GetInteractableBuildingButton(BuildingDetails details) => m_buildingInteractionButtons[details];

    public void SetCityName(string cityName) => m_cityNameText.Text = cityName;

    /// <param name="sendSequenceStateChangeRequest">Cancels the home screen's sequence.</param>
    public void Show(bool sendSequenceStateChangeRequest)
    {
        if (IsActive)
            return;
        if (!DI.TryResolve<BuildingManager>(out BuildingManager? manager))
        {
            Log.Error("UpgradeProgressView.Show: BuildingManager is null");
            return;
        }

        ShowAll();
        IsActive = m_group.BlocksPointer = true;
        m_mouseDownPos = null;
        SceneObject.SetActive(true);
        SetCityName(manager.GetCurrentCityName());
        Announce(isShown: true, sendSequenceStateChangeRequest);
        m_animationGroup.AnimateIn();
        m_infoButton.SceneObject.SetActive(!IMetaTutorials.IsAnyActive);
        Kit.Play("ui/popup_open");
    }

    /// <param name="sendSequenceStateChangeRequest">Lets the home screen's sequence go on, if its bars come back.</param>
    /// <param name="changeViewVisibility">Brings the bars back.</param>
    public void Hide(bool sendSequenceStateChangeRequest, bool changeViewVisibility)
    {
        if (!IsActive)
            return;
        // The play button comes back below cards that are still on their way out.
        IsActive = m_group.BlocksPointer = false;
        if (Service.AppIsQuitting)
            return;
        m_animationGroup.AnimateOut();
        Kit.Play("ui/popup_close");
        if (changeViewVisibility)
            Announce(isShown: false, sendSequenceStateChangeRequest);
    }

    /// <summary>Takes away the way out and all other cards, which a tutorial doesn't let the player press, and the name, on which its arrow would lie.</summary>
    public void ShowOnly(BuildingInteractionButton? card)
    {
        m_exitButton.SceneObject.SetActive(false);
        m_nameRibbon.SetActive(false);
        BuildingInteractionButtons.ForEach(button => button.SetVeiled(button != card));
    }

    public void ShowAll()
    {
        m_exitButton.SceneObject.SetActive(true);
        m_nameRibbon.SetActive(true);
        BuildingInteractionButtons.ForEach(static button => button.SetVeiled(false));
    }

    public void OnEventReceived(ref BeforeSagaSceneChangeEvent evt)
    {
        m_buildingInteractionButtons.Clear();
        BuildingInteractionButtons.ForEach(button => button.ResetAssignments());
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<BuildingUpgradedEvent>();
        this.Listen<MetaSceneChangedEvent>();
        this.Listen<BeforeSagaSceneChangeEvent>();
        m_exitButton.Clicked.Add(OnExitClicked);
        m_infoButton.Clicked.Add(OnInfoClicked);
        m_animationGroup.OnInCompleted.Add(() => HasActivateAnimationCompleted = true);
        m_animationGroup.OnOutCompleted.Add(() =>
        {
            SceneObject.SetActive(false);
            HasActivateAnimationCompleted = false;
        });
    }

    /// <summary>The panel begins switched on, so that it and its buttons are created and listen.</summary>
    protected override void OnStart() => SceneObject.SetActive(IsActive);

    protected override void OnUpdate()
    {
        if (IsActive && IsTappedOutside() && !m_isPlayingCompleteAnimation && !IMetaTutorials.IsAnyActive)
            Hide(true, true);
    }

    protected override void OnDisabled()
    {
        Hide(true, true);
        m_isPlayingCompleteAnimation = false;
    }

    private static void Announce(bool isShown, bool tellsSequence)
    {
        EventManager events = EventManager.Global;
        events.SendEvent(new TopBarAnimationRequest(!isShown));
        events.SendEvent(new NavBarAnimationRequest(!isShown));
        events.SendEvent(new ButtonLayoutAnimationRequest(!isShown));
        events.SendEvent(new UpgradeProgressViewVisibilityChangedEvent(isShown));
        events.SendEvent(new ChangeNavigationBarLockStateRequest(isShown));
        if (tellsSequence)
            events.SendEvent(new SequenceStateChangeRequest(isCancel: isShown));
    }

    private bool IsTappedOutside()
    {
        EngineHost host = EngineHost.Current;
        Vector2 pointer = host.Input.PointerPosition;

        // A press on a popup is no tap outside, even if the popup has gone when it ends.
        if (host.Input.PointerWentDown)
            (m_mouseDownPos, m_mouseDownTime) = (UIExtensions.IsOverUIObject(pointer) ? null : pointer, host.Clock.Time);
        if (!host.Input.PointerWentUp || m_mouseDownPos is not { } pressed)
            return false;
        m_mouseDownPos = null;
        return Vector2.Distance(pointer, pressed) <= LongestTapWay * host.View.Size.X
            && host.Clock.Time - m_mouseDownTime <= LongestTapSeconds
            && !UIExtensions.IsOverUIObject(pointer);
    }

    private void OnExitClicked()
    {
        if (!m_isPlayingCompleteAnimation)
            Hide(!IMetaTutorials.IsAnyActive, true);
    }

    private void OnInfoClicked()
    {
        if (!IsActive || m_isPlayingCompleteAnimation || IMetaTutorials.IsAnyActive)
            return;
        Hide(false, false);
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(TownInfoPopup.IsFromTutorialKey, false);
        UIStatesDbConstants.UpgradableInfoPopup?.Enter();
    }
}
