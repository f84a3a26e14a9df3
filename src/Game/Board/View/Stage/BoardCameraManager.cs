/*
 * Works out where the camera rests and how wide it sees, and moves it from and back to there.
 * ResolveDependencies finds the camera, LateInitialize computes the rest position and width, and
 * Activate starts the entrance, which ends by sending InitializeBoardPlayableEvent. Afterwards
 * explosions shake the camera and the win widens the view. Slide and shake both write the camera's
 * local position, so no shake starts during the slide; the zoom writes the view's width and can
 * run beside either.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.View;

/// <summary>Fits the camera to the board and lets it slide in.</summary>
public sealed class BoardCameraManager :
    GameSystem<BoardCameraManager>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<InitializeBoardPlayableEvent>,
    IEventHandler<BombExplodedEvent>,
    IEventHandler<WinConditionsSatisfiedEvent>
{
    /// <summary>Of the view's width, to the right of which the board waits.</summary>
    private const float SlideDistance = 1.5f;

    private Camera m_camera = null!;
    private ViewCamera m_view = null!;
    private BoardSlidingUI m_slidingUI = null!;
    private BackgroundView m_backgroundView = null!;

    /// <summary>Below the object that shakes.</summary>
    private Vector3 m_restPosition;
    /// <summary>
    /// Width of the view at rest, and the base that the entrance and win multipliers apply to.
    /// </summary>
    private float m_restWidth;
    private TweenHandle m_moveTween;
    private TweenHandle m_zoomTween;
    private TweenHandle m_shakeTween;
    /// <summary>
    /// Null until the board is playable; until then the bounds are measured anew on each request.
    /// </summary>
    private Bounds? m_screenWorldBounds;
    /// <summary>
    /// Keeps repeated win events from starting the zoom again.
    /// </summary>
    private bool m_hasWon;

    /// <summary>Narrower boards are shown as small as one of so many columns.</summary>
    [Designer]
    private int m_minCellWidth = 9;

    /// <summary>
    /// At 0 the camera isn't put beside the view before the entrance.
    /// </summary>
    [Designer(Min = 0)]
    private float m_cameraSlideDuration = 0.5f;

    [Designer]
    private EaseSelector m_cameraSlideEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    [Designer(Min = 0)]
    private float m_cameraScaleDuration = 0.5f;

    [Designer]
    private EaseSelector m_cameraScaleEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    /// <summary>
    /// Width at the start of the entrance, relative to the rest width. Above 1 the board starts
    /// smaller and grows to its normal size.
    /// </summary>
    [Designer]
    private float m_cameraScaleMultiplier = 1.2f;

    [Designer(Min = 0)]
    private float m_winCameraScaleDuration = 0.5f;

    [Designer]
    private EaseSelector m_winCameraScaleEase = EaseSelector.FromBuiltIn(JTEase.OutQuad);

    /// <summary>
    /// Width after the win, relative to the rest width; 1.1 shows a tenth more and so makes the
    /// board smaller.
    /// </summary>
    [Designer]
    private float m_winCameraScaleMultiplier = 1.1f;

    [Designer]
    private float m_winVignetteAlpha = 0.5f;

    [Designer]
    private bool m_enableShake;

    [Designer]
    private CameraShakeParams m_rocketUsedShake;

    /// <summary>The place in the world that the camera looks at.</summary>
    public Vector3 ViewCenter => m_camera.Transform.Position;

    /// <summary>How far the view is from where it would be if nothing shook it.</summary>
    public Vector3 Shake => ViewCenter - (m_shakeTween.IsValid ? m_restPosition : m_camera.Transform.LocalPosition);

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_slidingUI = sceneContainer.Resolve<BoardSlidingUI>();
        m_backgroundView = sceneContainer.Resolve<BackgroundView>();
        m_backgroundView.ResetDepth();
        m_camera = sceneContainer.Resolve<Camera>();
        // The ViewCamera must sit on the same object as the Camera.
        m_view = m_camera.SceneObject.GetComponent<ViewCamera>()!;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardUpdateEvent>(this);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this);
        eventManager.AddListener<BombExplodedEvent>(this, Priority.Low);
        eventManager.AddListener<WinConditionsSatisfiedEvent>(this, Priority.Low);
    }

    /// <summary>
    /// Needs the camera from ResolveDependencies, and must run before Activate, whose entrance aims
    /// at the values set here.
    /// </summary>
    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        BoardViewManager view = session.BoardViewManager;
        float size = view.GetSlotWorldSize(1);
        float distance = view.GetSlotWorldSizeWithSpacing(1);
        // One cell, a spaced step for each further column and a margin on both sides. With a size
        // and step of 1, a margin of 0.5 and 7 columns raised to the minimum of 9, that is 1 + 8 +
        // 1 = 10.
        m_restWidth = size + (distance * (Math.Max(Width, m_minCellWidth) - 1)) + (2f * view.SideMargin);
        // Uses the real Width, not the raised one, so a narrow board stays in the middle: 7
        // columns of size 1 give X = 3. The camera keeps its depth.
        m_restPosition = new Vector3((Width - size) / 2f, Height / 2f, m_camera.Transform.Position.Z);
        m_view.Width = m_restWidth;
        m_camera.Transform.LocalPosition = m_restPosition;
        m_slidingUI.Show();
        if (session.StartsUnderLoadingScreen)
            WaitBesideViewAsync(session).Forget();
    }

    public override void Activate(GameSession session)
    {
        base.Activate(session);
        SlideInAsync(session).Forget();
    }

    /// <summary>The view as it was when the board became playable, and as much again to its left and below it.</summary>
    public Bounds GetScreenWorldBounds() => m_screenWorldBounds ?? MeasureScreen();

    /// <summary>The nearest point that isn't far beside the view.</summary>
    public Vector3 ClampWorldPosInScreen(Vector3 worldPosition)
    {
        (Vector3 min, Vector3 max) = GetScreenWorldBounds();
        // Only X and Y are limited; the depth stays the caller's.
        return new Vector3(Math.Clamp(worldPosition.X, min.X, max.X), Math.Clamp(worldPosition.Y, min.Y, max.Y), worldPosition.Z);
    }

    /// <summary>A shake that runs gives way to one that is at least as long.</summary>
    public void ShakeCamera(CameraShakeParams shakeParams)
    {
        // Total lengths are compared, not what is left: a 0.5 s shake holds off one of 0.3 s even
        // near its end, but yields to another of 0.5 s.
        if (!m_enableShake || m_moveTween.IsValid || (m_shakeTween.IsValid && Session.TweenManager.GetTotalDuration(m_shakeTween) > shakeParams.Duration))
            return;
        m_shakeTween.Kill();
        // A killed shake can leave the camera off its place, and the new one would then swing
        // around the wrong point.
        m_camera.Transform.LocalPosition = m_restPosition;
        m_shakeTween = m_camera.Transform.JTShakeLocalPosition(
            new Vector3(new Vector2(shakeParams.PositionStrength), 0f), shakeParams.PositionPeriod, shakeParams.Duration,
            shakeParams.FrequencyEase, shakeParams.StrengthEase, randomization: 0.3f);
    }

    public void OnEventReceived(ref InitializeBoardPlayableEvent evt)
    {
        Log.Breadcrumb("BoardPlayable");
        // Taken when the entrance is over, so later shakes and the win zoom don't change the
        // bounds.
        m_screenWorldBounds = MeasureScreen();
    }

    public void OnEventReceived(ref BombExplodedEvent evt) => ShakeCamera(m_rocketUsedShake);

    /// <summary>A place that is no number would leave the player in the dark for the rest of the level.</summary>
    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        // Checked on each board update; position and rotation are mended separately.
        if (m_camera.Transform.LocalPosition.IsNanOrInfinity())
            m_camera.Transform.LocalPosition = m_restPosition;
        if (m_camera.Transform.LocalRotation.IsNanOrInfinity())
            m_camera.Transform.LocalRotation = Quaternion.Identity;

        // Goals may open again, and are then won anew.
        m_hasWon = m_hasWon && Session.WinConditionManager.GetGoalsCompleted();
    }

    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt)
    {
        // Goal items that are still on their way repeat the event.
        if (m_hasWon)
            return;
        m_hasWon = true;
        float zoom = m_winCameraScaleMultiplier;
        Zoom(m_restWidth * zoom, m_winCameraScaleDuration, m_winCameraScaleEase);
        // The fourth root softens the change. For a zoom of 1.1 it is about 1.024, so a static
        // background gets about 0.976 and any other about 1.074.
        float scale = (m_backgroundView.StaticBG ? 1f : zoom) / MathF.Pow(zoom, 0.25f);
        m_backgroundView.Recede(scale, m_winVignetteAlpha, m_winCameraScaleDuration, m_winCameraScaleEase);
    }

    /// <summary>
    /// Ends the tweens and forgets the bounds and the win, so that nothing carries over to the next
    /// session.
    /// </summary>
    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_moveTween.Kill();
        m_zoomTween.Kill();
        m_shakeTween.Kill();
        m_screenWorldBounds = null;
        m_hasWon = false;
    }

    /// <summary>Under the loading screen everything is drawn once, then the board waits for its entrance.</summary>
    private async Promise WaitBesideViewAsync(GameSession session)
    {
        // Two frames pass with the board in view. If the entrance has begun by then, moving the
        // camera would disturb its slide.
        if (!await session.NextFrameAsync() || !await session.NextFrameAsync() || m_moveTween.IsValid)
            return;
        m_slidingUI.Hide();
        MoveBesideView();
    }

    private async Promise SlideInAsync(GameSession session)
    {
        m_backgroundView.Desaturate();
        m_slidingUI.Hide();
        m_slidingUI.SlideIn();
        if (m_cameraSlideDuration > 0f)
            MoveBesideView();
        // Started after the jump aside, since the slide begins wherever the camera is. While this
        // tween is valid, ShakeCamera refuses.
        m_moveTween = m_camera.Transform.JTLocalMove(m_restPosition, m_cameraSlideDuration, m_cameraSlideEase);
        // Must come before Zoom, which takes the current width as its start.
        if (m_cameraScaleDuration > 0f)
            m_view.Width = m_restWidth * m_cameraScaleMultiplier;
        Zoom(m_restWidth, m_cameraScaleDuration, m_cameraScaleEase);
        // Slide and zoom run at the same time, so the two waits together last as long as the
        // longer one. If either yields false, the board is never declared playable here.
        if (!await session.WaitAsync(m_moveTween) || !await session.WaitAsync(m_zoomTween))
            return;

        m_backgroundView.FitsView = m_backgroundView.StaticBG;
        // Also reaches this class, whose handler then stores the screen bounds.
        session.EventManager.SendEvent(new InitializeBoardPlayableEvent());
    }

    /// <summary>
    /// Spans viewport corners -1 to 1 on both axes and flattens them to Z = 0.
    /// </summary>
    private Bounds MeasureScreen() =>
        new(m_camera.ViewportToWorld(new Vector3(-1f, -1f, 0f)) with { Z = 0f }, m_camera.ViewportToWorld(new Vector3(1f, 1f, 0f)) with { Z = 0f });

    /// <summary>
    /// The camera goes left, so the board appears to the right. With a rest width of 10 it moves 15
    /// units.
    /// </summary>
    private void MoveBesideView() => m_camera.Transform.LocalPosition = m_restPosition - new Vector3(SlideDistance * m_restWidth, 0f, 0f);

    private void Zoom(float width, float duration, JTEase ease)
    {
        // Two running zooms would both write the width.
        m_zoomTween.Kill();
        // The tween works on four-part vectors, of which only X is read back. The view travels as
        // context, which lets the callback be static.
        m_zoomTween = Session.TweenManager.Add(
            new Vector4(m_view.Width), new Vector4(width), duration, ease, JTInterpolation.Lerp, new ContextParams(m_view),
            static (in cp, in _, _, current) => ((ViewCamera)cp.Context1!).Width = current.X);
    }
}
