/*
 * Lays a full-screen picture over the game while CaptainsLeagueSceneManager swaps the scenes
 * beneath it. The caller awaits ShowAsync, changes the scenes and then awaits HideAsync;
 * m_isEnabled makes a HideAsync without a cover return at once. A running league shows a turning
 * wheel, a new one a welcome with a button, whose press is passed on through OnEnterButtonClicked.
 * The picture is loaded on showing and let go when a hide asks for it or the league ends.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Covers the change between town and league. Before a new league it bids the player welcome and waits for him.</summary>
public sealed class CaptainsLeagueLoadingScreen : SingletonBehaviour<CaptainsLeagueLoadingScreen>, IEventHandler<CaptainsLeagueEventEndedEvent>
{
    private const float ZoomSeconds = 0.75f;

    /// <summary>
    /// Size of the picture on the way in, before ZoomOut draws it back to s_far.
    /// </summary>
    private static readonly Vector3 s_near = new(1.2f, 1.2f, 1f);
    private static readonly Vector3 s_far = new(1.1f, 1.1f, 1f);

    private readonly AddressableSpriteLoader m_bgLoader = new("league_sea/ground");

    private UiImage m_bgImage = null!;
    private Canvas m_canvas = null!;
    private CanvasGroup m_canvasGroup = null!;
    private SceneObject m_eventActiveVisuals = null!;
    private SceneObject m_eventInactiveVisuals = null!;
    private bool m_isEnabled;

    public event Action? OnEnterButtonClicked;

    /// <summary>Whether it covers the game from the start.</summary>
    public bool StartEnabled { get; set; } = true;

    public TweenData FadeIn { get; set; } = new(0.3f, JTEase.OutQuad);

    /// <summary>Its ease is that of the zoom too.</summary>
    public TweenData FadeOut { get; set; } = new(0.25f, JTEase.OutQuad);

    /// <summary>
    /// Into a running league the picture shrinks from 1.2 to 1.1 in 0.75 seconds, with the 0.3
    /// second fade running beside it. For a new league it stays at 1.2 behind the welcome, and
    /// HideAsync does the zoom after the press. On the way out it stands at 1.1 throughout.
    /// </summary>
    public async Promise ShowAsync(bool wasEventActive, bool isExit)
    {
        if (m_isEnabled)
            return;
        await LoadPictureAsync();
        m_eventActiveVisuals.SetActive(wasEventActive);
        m_eventInactiveVisuals.SetActive(!wasEventActive);
        m_isEnabled = true;
        m_bgImage.Transform.LocalScale = isExit ? s_far : s_near;
        // Transparent at first, since the fade starts from here.
        SetCovering(true, alpha: 0f);
        Kit.Play(isExit ? "ui/popup_open" : "events/horn");
        TweenHandle fade = m_canvasGroup.JTAlpha(1f, FadeIn.Duration, FadeIn.Ease);
        if (wasEventActive && !isExit)
            await ZoomOut();
        await fade;
    }

    /// <param name="wasEventActive">Otherwise the player has just pressed the button, and the picture draws back first.</param>
    public async Promise HideAsync(bool wasEventActive, bool unloadVisualsOnHide)
    {
        if (!m_isEnabled)
            return;
        m_isEnabled = false;
        // The welcome goes before the waiting below, so its button is gone while the cover is
        // still up.
        m_eventInactiveVisuals.SetActive(false);
        // The fade begins only when the display has finished preparing; until then the cover hides
        // the new scene.
        await EngineHost.Current.Display.FinishPreparing().ToPromise();
        if (!wasEventActive)
            await ZoomOut();
        await m_canvasGroup.JTAlpha(0f, FadeOut.Duration, FadeOut.Ease);
        SetCovering(false, alpha: 0f);
        if (unloadVisualsOnHide)
            UnloadAddressableData();
    }

    public void UnloadAddressableData()
    {
        // The image lets go of the sprite before the loader unloads it. The next ShowAsync loads
        // it again.
        m_bgImage.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }

    public void OnEventReceived(ref CaptainsLeagueEventEndedEvent evt) => UnloadAddressableData();

    /// <summary>The picture stands as the scene will, so that one fades into the other.</summary>
    public static CaptainsLeagueLoadingScreen Add(Transform parent)
    {
        SceneObject root = new("League loading", parent);
        // Only this canvas is switched on and off. The component sits on the root above it, which
        // stays on.
        Canvas canvas = root.Transform.AddScreen("League cover", CanvasOrder.Warning - 10, isActive: false);
        UiImage sea = canvas.Transform.AddImage("ui/white", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 2375f));
        sea.Transform.AddIcon("league/ship", 780f, new Vector2(0f, -30f));
        canvas.Transform.AddRibbon("Captains League", Hue.Violet, new Vector2(0f, 720f), 900f);
        Transform running = canvas.Transform.AddIcon("ui/helm", 170f, new Vector2(0f, -700f)).Transform;
        // One full turn takes three seconds.
        running.SceneObject.AddComponent<Turning>(wheel => wheel.DegreesPerSecond = 120f);
        Transform welcome = canvas.Transform.AddRect("Welcome", new Vector2(0f, -780f), Vector2.Zero);
        welcome.AddText("A new league sets sail!", TextLook.Title.Sized(64f), new Vector2(0f, 180f));
        return root.AddComponent<CaptainsLeagueLoadingScreen>(screen =>
        {
            screen.m_canvas = canvas;
            screen.m_canvasGroup = canvas.SceneObject.AddComponent<CanvasGroup>();
            screen.m_bgImage = sea;
            screen.m_eventActiveVisuals = running.SceneObject;
            screen.m_eventInactiveVisuals = welcome.SceneObject;
            // Overrides the default of true, so the game does not begin covered. OnCreated reads
            // it, so it has to be set in this callback.
            screen.StartEnabled = false;
            // The event is looked up at the press; with no subscriber the press does nothing.
            welcome.AddButton("Enter").Clicked.Add(() => screen.OnEnterButtonClicked?.Invoke());
        });
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;
        this.Listen<CaptainsLeagueEventEndedEvent>();
        SetCovering(m_isEnabled = StartEnabled, StartEnabled ? 1f : 0f);
    }

    /// <summary>Until the cover is up, nothing else keeps the player from starting a level.</summary>
    private async Promise LoadPictureAsync()
    {
        using ScreenHold hold = new ScreenHold().BlockInput(ignoreBlockable: true);
        m_bgImage.Sprite = await m_bgLoader.GetOrLoadBgSpriteAsync();
    }

    private TweenHandle ZoomOut() => m_bgImage.Transform.JTScale(s_far, ZoomSeconds, FadeOut.Ease);

    private void SetCovering(bool covers, float alpha)
    {
        // Alpha comes before the switch, so the canvas never comes on with the alpha of its last
        // use.
        m_canvasGroup.Alpha = alpha;
        m_canvas.SceneObject.SetActive(covers);
    }
}
