/*
 * Fits the town's camera and the main camera to a rectangle of the world, either at once through
 * SnapCamera or with tweens through Animate. An area given to SetCameraBounds becomes the resting
 * frame, while custom bounds and change requests only replace what is shown, so SnapCameraToMain
 * can return to the rest. The cameras are searched for after the start; an area set before that is
 * remembered and framed once they are found. Only then does the component listen to events and
 * announce that it is ready.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>A rectangle of the world that fills the view.</summary>
/// <param name="ZoomPercentage">Below 1 the camera comes closer.</param>
public readonly record struct CameraSettings(Vector3 Min, Vector3 Max, float ZoomPercentage);

/// <summary>Frames an area. The town's camera and the main camera move together, so a place means the same to both.</summary>
public sealed class SagaCamera :
    Component,
    IEventHandler<UpgradeProgressViewVisibilityChangedEvent>,
    IEventHandler<CameraChangeRequest>,
    IEventHandler<CameraZoomRequest>
{
    /// <summary>Leaves room to step back when the upgrade view comes.</summary>
    private const float RestingZoom = 0.99f;

    /// <summary>
    /// Times the zoom only. The move keeps its own duration, so with 0.45 s there the promise takes
    /// 0.45 s, not 0.4.
    /// </summary>
    private const float CustomBoundsSeconds = 0.4f;
    private const float SearchIntervalSeconds = 0.1f;

    [Designer]
    private float m_zoomDuration = 0.4f;

    [Designer]
    private JTEase m_zoomEase = JTEase.InOutQuad;

    [Designer]
    private float m_cameraChangeZoomDuration = 0.4f;

    [Designer]
    private JTEase m_cameraChangeZoomEase = JTEase.Linear;

    [Designer]
    private float m_cameraChangeMoveDuration = 0.45f;

    [Designer]
    private JTEase m_cameraChangeMoveEase = JTEase.Linear;

    /// <summary>
    /// Kept even when it cannot be framed yet, so that a later recalculation finds it.
    /// </summary>
    private AttackMetaSceneDetails? m_area;
    /// <summary>
    /// The resting frame. It equals default until an area has been framed, which SnapCameraToMain
    /// takes as having nowhere to go.
    /// </summary>
    private CameraSettings m_mainCameraSettings;
    /// <summary>
    /// The last frame snapped or animated to. A relative move leaves it alone, so a change of
    /// aspect during a lean snaps back to the whole frame.
    /// </summary>
    private CameraSettings? m_shownSettings;
    private float m_fittedAspect;
    private TweenHandle m_cameraMoveHandle;
    private TweenHandle m_uiCameraMoveHandle;
    private TweenHandle m_cameraZoomHandle;

    /// <summary>The size of the town's camera at rest; negative until an area has been framed.</summary>
    public static float CalculatedOrthoSize { get; private set; } = -1f;

    /// <summary>The town's camera; null until both have been found.</summary>
    public Camera Camera { get; private set; } = null!;

    /// <summary>The main camera.</summary>
    public Camera UICamera { get; private set; } = null!;

    public static TweenHandle ZoomCamera(Camera targetCamera, float orthoSize, float duration, JTEase ease) =>
        targetCamera.JTOrthoSize(orthoSize, duration, ease);

    /// <summary>Makes the area the one that the camera rests on.</summary>
    public void SetCameraBounds(AttackMetaSceneDetails sceneDetails, bool ignoreLeague)
    {
        // Stored before the attempt, so the area is remembered even if framing returns early or
        // throws. An exception is logged and does not reach the caller.
        m_area = sceneDetails;
        try
        {
            RecalculateCameraBounds(ignoreLeague);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("SetCameraBounds: ", exception));
        }
    }

    public void RecalculateCameraBounds(bool ignoreLeague)
    {
        if ((CaptainsLeagueUtility.IsInLeagueScene && !ignoreLeague) || !Camera.Exists() || !m_area.Exists())
            return;
        m_mainCameraSettings = Frame(m_area, RestingZoom);
        SnapCamera(m_mainCameraSettings);
        // Read back after the snap, so it already contains the resting zoom, just as OnUpdate
        // computes it.
        CalculatedOrthoSize = Camera.OrthographicSize;
    }

    [PublicAPI]
    public void ResetCameraBounds()
    {
        RecalculateCameraBounds(ignoreLeague: false);
        SnapCameraToMain();
    }

    public void SnapCameraToMain()
    {
        if (Camera.Exists() && m_mainCameraSettings != default)
            SnapCamera(m_mainCameraSettings);
    }

    public void SnapCamera(CameraSettings settings)
    {
        // A tween left running would overwrite the size and position set below.
        StopTweens();
        m_shownSettings = settings;
        m_fittedAspect = Camera.Aspect;
        // With an aspect of 0.5, a rectangle 10 wide and 30 high gives min(30, 20) / 2 = 10, and a
        // zoom of 0.99 makes it 9.9.
        Camera.OrthographicSize = UICamera.OrthographicSize = GetOrthographicSize(settings.Min, settings.Max) * settings.ZoomPercentage;
        // Must follow the new size, since the width is taken from what the town's camera now
        // shows. A main camera without a ViewCamera is skipped.
        UICamera.SceneObject.GetComponent<ViewCamera>()?.Width = Camera.WorldSize.X;
        Camera.Transform.Position = UICamera.Transform.Position = GetPosition(settings);
    }

    /// <summary>Shows another area until the camera is sent back to its rest.</summary>
    public Promise SetCustomCameraBounds(AttackMetaSceneDetails sceneDetails, bool animate)
    {
        (Vector3 min, Vector3 max, float zoom) = Frame(sceneDetails, 1f);
        // A zoom of 1 uses the full rectangle, without the resting margin. The resting frame is
        // not touched.
        return MoveCameraTo(min, max, zoom, animate, CustomBoundsSeconds, JTEase.Linear);
    }

    public async Promise MoveCameraTo(Vector3 min, Vector3 max, float zoomPercentage, bool animate, float duration, JTEase ease)
    {
        CameraSettings settings = new(min, max, zoomPercentage);
        if (animate)
            await AnimateCameraAsync(settings, duration, ease);
        else
            SnapCamera(settings);
    }

    /// <summary>Only the town's camera zooms.</summary>
    /// <param name="zoomDuration">A negative one stands for the usual duration and ease.</param>
    public Promise AnimateCameraAsync(CameraSettings settings, float zoomDuration, JTEase zoomEase)
    {
        if (zoomDuration < 0f)
            (zoomDuration, zoomEase) = (m_cameraChangeZoomDuration, m_cameraChangeZoomEase);
        // Set before the tweens start, so a change of aspect on the way snaps to the destination
        // instead of the old frame.
        m_shownSettings = settings;
        return Animate(GetPosition(settings), GetOrthographicSize(settings.Min, settings.Max) * settings.ZoomPercentage, zoomDuration, zoomEase);
    }

    /// <summary>Leans towards a place; one that is almost in the middle already changes nothing.</summary>
    public Promise MoveAndZoomCameraRelative(Vector3 zoomTarget, float moveAmount, float zoom, Vector3 boundsMin, Vector3 boundsMax)
    {
        Vector3 position = Camera.Transform.Position;
        // Depth is dropped, so that the distance and direction are measured in the plane of the
        // town only.
        Vector3 offset = (zoomTarget - position) with { Z = 0f };
        if (offset.Length() < 1f)
            return Promise.Resolved();
        // Relative to the present size, so repeated calls multiply: 0.8 twice turns 10 into 6.4.
        float size = Camera.OrthographicSize * zoom;
        // The step is a distance in world units: from (0, 0) towards (6, 8) with 5 it leads to (3,
        // 4). Clamping uses the new size, because that is the view on arrival.
        Vector3 target = ClampInBounds(position + (Vector3.Normalize(offset) * moveAmount), boundsMin, boundsMax, size);
        return Animate(target, size, m_cameraChangeZoomDuration, m_cameraChangeZoomEase);
    }

    /// <summary>The largest size at which nothing outside the rectangle is seen.</summary>
    public float GetOrthographicSize(Vector3 min, Vector3 max) => float.MinNumber(max.Y - min.Y, (max.X - min.X) / Camera.Aspect) / 2f;

    /// <summary>
    /// Frames lie at depth 0, so the camera's own Z is kept; the plain midpoint would put it into
    /// the plane that it looks at.
    /// </summary>
    public Vector3 GetPosition(CameraSettings settings) => ((settings.Min + settings.Max) / 2f) with { Z = Camera.Transform.Position.Z };

    /// <summary>Where the bounds are narrower than the view, the lower limit wins.</summary>
    public Vector3 ClampInBounds(Vector3 targetPosition, Vector3 boundsMin, Vector3 boundsMax, float orthographicSize)
    {
        // An orthographic size is half the height of the view, so the aspect turns it into half
        // the width.
        float halfWidth = Camera.Aspect * orthographicSize;
        return targetPosition with
        {
            X = Clamp(targetPosition.X, boundsMin.X + halfWidth, boundsMax.X - halfWidth),
            Y = Clamp(targetPosition.Y, boundsMin.Y + orthographicSize, boundsMax.Y - orthographicSize),
        };

        // Math.Clamp would throw if the limits cross. Here a value below min gives min and other
        // values are capped at max: with limits 6 and 4, 3 gives 6 and 8 gives 4.
        static float Clamp(float value, float min, float max) => value < min ? min : Math.Min(value, max);
    }

    public bool IsLeftOfScreen(Vector3 shieldPosition) => shieldPosition.X < Camera.Transform.Position.X;

    public void OnEventReceived(ref UpgradeProgressViewVisibilityChangedEvent evt)
    {
        // A negative size means that no area has been framed, and the resting settings would be an
        // empty rectangle. Otherwise the camera also travels back to the resting area, whatever it
        // showed before.
        if (CalculatedOrthoSize >= 0f)
            AnimateCameraAsync(m_mainCameraSettings with { ZoomPercentage = evt.IsVisible ? 1f : RestingZoom }, m_zoomDuration, m_zoomEase).Forget();
    }

    public void OnEventReceived(ref CameraChangeRequest evt) => SnapCamera(new CameraSettings(evt.MinBound, evt.MaxBound, evt.Zoom));

    public void OnEventReceived(ref CameraZoomRequest evt)
    {
        // Leans within the frame shown last, which need not be the resting one. Before the first
        // frame there are no bounds, and the request is dropped.
        if (m_shownSettings is { } shown)
            MoveAndZoomCameraRelative(evt.TargetPosition, evt.MoveDistance, evt.ZoomPercentage, shown.Min, shown.Max).Forget();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        // The static size outlives this component, so the negative mark has to be restored for the
        // next run.
        StaticLifetimeUtility.RegisterDisposeCallback(static () => CalculatedOrthoSize = -1f);
    }

    protected override void OnStart() => WaitForDependenciesAsync().Forget();

    /// <summary>The window can take another shape at any time.</summary>
    protected override void OnUpdate()
    {
        // Exact comparison works because the fitted aspect is a copy of the camera's own value,
        // taken at each snap.
        if (m_shownSettings is not { } settings || Camera.Aspect == m_fittedAspect)
            return;
        SnapCamera(settings);
        // Computed from the resting frame, not read from the camera, which may be showing another
        // area.
        if (CalculatedOrthoSize >= 0f)
            CalculatedOrthoSize = GetOrthographicSize(m_mainCameraSettings.Min, m_mainCameraSettings.Max) * RestingZoom;
    }

    private static CameraSettings Frame(AttackMetaSceneDetails area, float zoom) => new(
        new Vector3(area.HorizontalMin.Position.X, area.VerticalMin.Position.Y, 0f),
        new Vector3(area.HorizontalMax.Position.X, area.VerticalMax.Position.Y, 0f),
        zoom);

    private static bool TryFindCamera(string id, [NotNullWhen(true)] out Camera? camera) => (camera = CameraTag.Get(id, search: true)?.Camera) is not null;

    private async Promise WaitForDependenciesAsync()
    {
        Camera? main;
        Camera? town;
        // The town's camera is looked for only once the main one is found, and both are fetched
        // anew on each round.
        while (!TryFindCamera("Main", out main) || !TryFindCamera(SagaScene.CameraId, out town))
        {
            await Promise.Wait(SearchIntervalSeconds);
            if (Service.AppIsQuitting)
                return;
        }

        (UICamera, Camera) = (main, town);
        // Frames an area that was set during the search. Listening starts afterwards, so that no
        // event reaches a handler while the cameras are still null.
        RecalculateCameraBounds(ignoreLeague: false);
        this.Listen<UpgradeProgressViewVisibilityChangedEvent>();
        this.Listen<CameraChangeRequest>();
        this.Listen<CameraZoomRequest>();
        EventManager.Global.SendEvent(new SagaCameraReadyEvent());
    }

    private Promise Animate(Vector3 position, float size, float zoomDuration, JTEase zoomEase)
    {
        StopTweens();
        m_cameraZoomHandle = ZoomCamera(Camera, size, zoomDuration, zoomEase);
        m_cameraMoveHandle = Camera.Transform.JTMove(position, m_cameraChangeMoveDuration, m_cameraChangeMoveEase);
        m_uiCameraMoveHandle = UICamera.Transform.JTMove(position, m_cameraChangeMoveDuration, m_cameraChangeMoveEase);
        // Waits for the longer of the two times, not for the tweens themselves: if another call
        // kills them, this promise still ends on schedule.
        return Promise.Wait(Math.Max(m_cameraChangeMoveDuration, zoomDuration));
    }

    private void StopTweens()
    {
        m_cameraMoveHandle.Kill();
        m_uiCameraMoveHandle.Kill();
        m_cameraZoomHandle.Kill();
    }
}
