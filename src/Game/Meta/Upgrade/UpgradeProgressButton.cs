/*
 * Builds the home screen's upgrade button, decides what a click opens, and keeps its mark up to
 * date. OnButtonClicked goes from the locked town through a finished area to the normal case, the
 * upgrade view. ShowIndicatorIfCanUpgrade works out the mark afresh from the building manager, so
 * it can be called at any time; it runs when the button is enabled, after upgrades and scene
 * events, and, through a short delay, after ticket changes.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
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

/// <summary>The home screen's way to the upgrade view. It bears a mark while the tickets suffice for an upgrade; repairs don't count.</summary>
public sealed class UpgradeProgressButton : Component
{
    /// <summary>The last level at which the town is still locked.</summary>
    public const int TutorialLevel = 2;

    private const float WarningSize = 58f;
    /// <summary>
    /// Progress counts from one hundredth on, given as a fraction of 1.
    /// </summary>
    private const float LeastProgress = 0.01f;

    private SceneObject m_indicator = null!;
    private Transform m_warningTextStartRef = null!;
    private bool m_willCheckIndicator;

    /// <summary>
    /// Names the level after TutorialLevel, so the two must be changed together.
    /// </summary>
    [Designer]
    private string m_warningText = "Unlocks at Level 3";

    /// <summary>Raised for a click in the unlocked town, before anything opens.</summary>
    [PublicAPI]
    public event Action OnButtonClickedEvent = static () => { };

    /// <summary>
    /// With TutorialLevel at 2, a highest reached level of 2 is still locked and 3 is open.
    /// </summary>
    public static bool IsPassedTutorialLevel => UserInventory.Default.MaxReachedLevelValue > TutorialLevel;

    /// <summary>Slides the button in and out with the others.</summary>
    public ButtonLayoutAnimator? LayoutAnimator => SceneObject.GetComponentInParent<ButtonLayoutAnimator>();

    public Button Button => Highlightable.Button;

    public HighlightableButton Highlightable { get; private set; } = null!;

    /// <summary>
    /// The mark needs a bound manager and an affordable upgrade. In a town without progress it also
    /// stays off until the upgrade tutorial has been played.
    /// </summary>
    public void ShowIndicatorIfCanUpgrade() => m_indicator.SetActive(
        DI.TryResolve<BuildingManager>(out BuildingManager? manager)
        && (manager.GetProgress().Progress >= LeastProgress || MetaTutorialManager.IsTutorialPlayed(MetaTutorialType.Upgrade))
        && manager.CanUpgradeBuilding());

    public void OnButtonClicked()
    {
        if (!IsPassedTutorialLevel)
        {
            DI.Resolve<WarningTextCanvas>().PlayWarningTextAnimation(m_warningTextStartRef.Position, m_warningText, WarningSize);
            return;
        }

        if (!DI.TryResolve<BuildingManager>(out BuildingManager? manager))
            return;
        // Read before the event is raised, so nothing that a subscriber does can change this value
        // for the checks below.
        bool isComplete = manager.GetProgress().IsCompleted;
        OnButtonClickedEvent();
        // With a next area to go to, the click ends here, and the reaction is left to the
        // subscribers of the event.
        if (isComplete && SagaSceneHandler.Instance.HasNextUpgradableScene(0))
            return;
        // A finished area with a demolished building still opens the upgrade view, as the repair
        // is done there.
        if (isComplete && !manager.HasDemolishedBuilding())
            UIStatesDbConstants.AreaComingSoon?.Enter();
        else
            DI.Resolve<UpgradeProgressView>().Show(true);
    }

    /// <summary>
    /// The new amount isn't used, because the check asks the manager.
    /// </summary>
    public void OnTicketsChanged(int tickets) => CheckIndicatorDelayedAsync().Forget();

    /// <summary>Many changes in a row cause one check.</summary>
    public async Promise CheckIndicatorDelayedAsync()
    {
        if (m_willCheckIndicator)
            return;
        // Three changes in one frame start one wait: the first sets the flag and the other two
        // return. It is cleared before the check, so a later change starts a new wait.
        m_willCheckIndicator = true;
        await Promise.WaitFrames(2);
        m_willCheckIndicator = false;
        ShowIndicatorIfCanUpgrade();
    }

    internal static UpgradeProgressButton Add(Transform parent, Vector2 place = default)
    {
        SoundingButton button = parent.AddButton("Upgrade", Hue.Blue, new Vector2(320f, 150f), place);
        UiText label = button.Label!;
        label.RectTransform.SizeDelta = label.RectTransform.SizeDelta with { X = 184f };
        label.RectTransform.AnchoredPosition += new Vector2(-46f, 0f);
        button.Content!.AddIcon("ui/build", 116f, new Vector2(102f, 26f));
        // The badge call returns a part inside the mark, so the parent is taken in order to switch
        // the whole mark.
        Transform mark = button.Transform.AddBadge("!", Hue.Red, new Vector2(-144f, 84f)).Transform.Parent!;
        Transform above = button.Transform.AddRect("Warning", new Vector2(-130f, 130f), Vector2.Zero);
        HighlightableButton target = HighlightableButton.Add(button);
        return button.SceneObject.AddComponent<UpgradeProgressButton>(b =>
        {
            b.Highlightable = target;
            b.m_indicator = mark.SceneObject;
            b.m_warningTextStartRef = above;
        });
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        // Button comes from Highlightable, which the initializer in Add must have set by now.
        Button.Clicked.Add(OnButtonClicked);
        this.Listen<BuildingUpgradedEvent>(ShowIndicatorIfCanUpgrade);
        // The very low priority lets other listeners deal with the loaded scene before the mark is
        // worked out.
        this.Listen<SagaSceneLoadedNoDetailEvent>(ShowIndicatorIfCanUpgrade, Priority.VeryLow);
        this.Listen<SagaScenePrefabEnabledEvent>(ShowIndicatorIfCanUpgrade, Priority.VeryLow);
        this.Listen<MainSequenceFinishedEvent>(ShowIndicatorIfCanUpgrade);
        // No call is needed at once, since OnEnabled does the first check.
        Config.AddListener<int>(UserInventory.Default.TicketVariable.ConfigName, OnTicketsChanged, invokeImmediately: false);
    }

    protected override void OnEnabled() => ShowIndicatorIfCanUpgrade();
}
