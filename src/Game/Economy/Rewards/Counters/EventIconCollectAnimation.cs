using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>
/// An icon that appears beside a button, wobbles, and jumps onto it. The renter sets it up and plays it; it then forgets
/// what was set and goes back to its pool.
/// </summary>
public sealed class EventIconCollectAnimation : Component
{
    /// <summary>However many points there are, no more icons than this fly for them.</summary>
    public const int MostInARow = 30;

    /// <summary>Has a pool on the home screen. The instances refer to their animation.</summary>
    public static readonly PoolTemplate Template = new("event_icon", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.SceneObject.AddComponent<EventIconCollectAnimation>(icon =>
        {
            icon.m_canvas = root.SceneObject.AddComponent<Canvas>(canvas => canvas.OverridesSorting = true);
            icon.m_iconImage = root.Transform.AddIcon("ui/trophy", 110f);
            icon.m_iconImage.IsPointerTarget = false;
            icon.m_vfx = root.Transform.AddParticles("rewards/burst");
        }), isRect: true);

    private const int DefaultSortingOrder = -9999999;
    private const float DefaultJumpHeight = 1.1f;
    private const float SmallStart = 0.1f;
    private const int PathSamples = 32;
    private const float SecondsUntilReturn = 1f;

    /// <summary>A whole row takes less. Nobody waits longer, whatever has become of an icon.</summary>
    private const float LongestFlightSeconds = 5f;

    private EventIconAnimationTarget m_target;
    private UiImage m_iconImage = null!;
    private Canvas m_canvas = null!;
    private ParticleImage m_vfx = null!;
    private PoolObject? m_poolObject;
    private Action? m_onAnimationCompleted;
    private Action? m_onIconScaleAnimationPlayed;
    private Action? m_onVfxPlayed;
    private bool m_useSelfPosition;
    private float m_jumpHeight = DefaultJumpHeight;
    private bool m_canPlayVfx = true;
    private bool m_usesBackSorting = true;
    private Vector3 m_targetOffset;
    private ParticleSystem? m_customVfx;
    private bool m_customVfxBurstAtSelfPosition;

    public bool UseScaleUp { get; set; } = true;

    /// <summary>How far from the target the icon appears, in world units.</summary>
    public float XPositionDistance { get; set; } = 1f;

    public float StopDurationBeforeJump { get; set; } = 0.1f;

    public float TargetIconScale { get; set; } = 0.9f;

    /// <summary>Where on the way the arc is drawn upward, from either end.</summary>
    public float XDistancePercent { get; set; } = 0.35f;

    /// <summary>Its delay is that of the fading out, from the start of the jump.</summary>
    public TweenData FadeTweenData { get; set; } = new(0.2f, JTEase.OutQuad, 0.4f);

    public TweenData ScaleTweenData { get; set; } = new(0.25f, JTEase.OutBack);

    public TweenData MoveTweenData { get; set; } = new(0.45f, JTEase.InQuad);

    public SquashAndStretchData InitialSquashAndStretchData { get; set; } = new(0.15f, 3f * MathF.PI, 0.3f, 0.8f);

    public SquashAndStretchData JumpSquashAndStretchData { get; set; } = new(-0.15f, 2f * MathF.PI, 0.4f);

    public TweenData JumpScaleDownTweenData { get; set; } = new(0.15f, JTEase.InQuad, 0.3f);

    public float JumpScaleDownTargetScale { get; set; } = 0.95f;

    public JTEase TargetScaleEase { get; set; } = JTEase.Linear;

    public float TargetScaleDuration { get; set; } = 0.1f;

    private Vector3 TargetPosition => m_target.Animator.Icon.Position;

    /// <summary>Waits for the icons that the player sees on their way.</summary>
    public static Promise<bool> WaitForLandings()
    {
        List<EventIconCollectAnimation> icons = [];
        return Promise.WaitUntil(AreAllDown, LongestFlightSeconds);

        bool AreAllDown()
        {
            icons.Clear();
            EngineHost.Current.World.FindAll(icons);
            return !icons.Exists(static icon => icon.m_poolObject is not null);
        }
    }

    /// <summary>Rents an icon for a flight from there into a button, which is felt and heard as it lands.</summary>
    public static EventIconCollectAnimation Rent(Transform start, Sprite? sprite, IconAnimator target, VibrationPreset? vibration, string sound)
    {
        PoolObject rented = Template.RentBelow(start);
        EventIconCollectAnimation icon = (EventIconCollectAnimation)rented.CustomReference!;
        icon.SetPoolObject(rented);
        icon.SetIcon(sprite);
        icon.SetTarget(target, isLeft: false);
        icon.SetOnIconScaleAnimationPlayed(() =>
        {
            NorbelVibration.Vibrate(vibration);
            Kit.Play(sound);
        });
        return icon;
    }

    /// <param name="isLeft">Whether the icon appears left of the target.</param>
    public void SetTarget(IconAnimator target, bool isLeft) => m_target = new EventIconAnimationTarget(target, isLeft);

    public void SetEndTargetOffset(Vector3 offset) => m_targetOffset = offset;

    public void SetPlayVfx(bool playVfx) => m_canPlayVfx = playVfx;

    public void SetIcon(Sprite? sprite) => m_iconImage.Sprite = sprite;

    public void SetPoolObject(PoolObject poolObject) => m_poolObject = poolObject;

    [PublicAPI]
    public void SetOnAnimationCompleted(Action? callback) => m_onAnimationCompleted = callback;

    public void SetOnIconScaleAnimationPlayed(Action? callback) => m_onIconScaleAnimationPlayed = callback;

    public void SetOnVfxPlayed(Action? callback) => m_onVfxPlayed = callback;

    public void SetUseSelfPosition(bool useSelfPosition) => m_useSelfPosition = useSelfPosition;

    public void SetJumpHeight(float height) => m_jumpHeight = height;

    public void SetCustomVfx(ParticleSystem? vfx, bool burstAtSelfPosition)
    {
        m_customVfx = vfx;
        m_customVfxBurstAtSelfPosition = burstAtSelfPosition;
    }

    public void SetCanvasSorting(bool isFront, string? sortingLayer = null, int sortingOrder = DefaultSortingOrder)
    {
        m_usesBackSorting = !isFront;
        // All screens lie on one layer here, so "in front" is a matter of the order.
        m_canvas.SortingLayer = sortingLayer is null ? GameLayers.MainCanvas : SortingLayers.ValueOf(sortingLayer);
        m_canvas.SortingOrder = sortingOrder != DefaultSortingOrder ? sortingOrder : isFront ? CanvasOrder.Rewards + 12 : CanvasOrder.Bars + 10;
    }

    public void PlayAnimation(bool resetPosition) => PlayAnimationAsync(resetPosition).Forget();

    /// <param name="resetPosition">Whether the icon is put beside the target first.</param>
    public async Promise PlayAnimationAsync(bool resetPosition)
    {
        PrepareForAnimation(resetPosition);
        await Appear();
        await Promise.Wait(StopDurationBeforeJump);
        Jump();
        await m_iconImage.JTAlpha(0f, FadeTweenData.Duration, FadeTweenData.Ease).SetDelay(FadeTweenData.StartDelay);

        m_targetOffset = Vector3.Zero;
        m_canPlayVfx = true;
        CallOnce(ref m_onAnimationCompleted);
        m_useSelfPosition = false;
        m_usesBackSorting = true;
        m_jumpHeight = DefaultJumpHeight;
        m_poolObject?.Release(SecondsUntilReturn);
        m_poolObject = null;
    }

    /// <summary>What a caller waits for; the icon may still be fading then.</summary>
    public float GetDuration() => FadeTweenData.Duration + MoveTweenData.Duration + JumpScaleDownTweenData.Duration + JumpScaleDownTweenData.StartDelay;

    /// <summary>An icon that nobody sees isn't heard either.</summary>
    protected override void OnDisabled() => m_onIconScaleAnimationPlayed = null;

    private static void CallOnce(ref Action? callback)
    {
        Action? called = callback;
        callback = null;
        called?.Invoke();
    }

    private void PrepareForAnimation(bool resetPosition)
    {
        m_iconImage.Color = Color.White.WithAlpha(UseScaleUp ? SmallStart : 0f);
        if (resetPosition && !m_useSelfPosition)
            Transform.Position = TargetPosition + (Vector3.UnitX * (m_target.IsLeft ? -XPositionDistance : XPositionDistance));
        if (m_usesBackSorting)
            SetCanvasSorting(isFront: false);
    }

    private TweenHandle Appear()
    {
        Transform.LocalScale = new Vector3(UseScaleUp ? SmallStart : 1f);
        if (UseScaleUp)
            Transform.JTScale(Vector3.One, ScaleTweenData.Duration, ScaleTweenData.Ease);
        m_iconImage.JTAlpha(1f, FadeTweenData.Duration, FadeTweenData.Ease);
        return Wobble(InitialSquashAndStretchData).SetDelay(FadeTweenData.Duration * InitialSquashAndStretchData.FadeDurationPercentDelay);
    }

    private void Jump()
    {
        TweenData shrink = JumpScaleDownTweenData;
        Wobble(JumpSquashAndStretchData);
        Transform.JTPath(GetBezier(), MoveTweenData.Duration, MoveTweenData.Ease);
        Transform.JTScale(new Vector3(JumpScaleDownTargetScale), shrink.Duration, shrink.Ease).SetDelay(shrink.StartDelay);

        float arrival = shrink.StartDelay + shrink.Duration;
        PlayVfxAsync(TargetPosition + m_targetOffset, arrival).Forget();
        m_target.Animator.PlayScaleAnimationYoyoAsync(TargetIconScale, TargetScaleDuration, TargetScaleEase, arrival).Forget();
        Promise.Wait(shrink.StartDelay + (shrink.Duration / 2f)).ContinueWithOnMainThread(() => CallOnce(ref m_onIconScaleAnimationPlayed));
    }

    private TweenHandle Wobble(SquashAndStretchData data) => m_iconImage.Transform.JTSquashAndStretch(data.Strength, data.Frequency, data.Duration);

    private TweenPathData GetBezier()
    {
        (Vector3 start, Vector3 end) = (Transform.Position, TargetPosition);
        return FlightPath.Through([start, Above(XDistancePercent), Above(1f - XDistancePercent), end], PathSamples);

        Vector3 Above(float share) => new(float.Lerp(start.X, end.X, share), end.Y + m_jumpHeight, 0f);
    }

    private async Promise PlayVfxAsync(Vector3 arrivalPoint, float delay)
    {
        if (!m_canPlayVfx)
            return;

        await Promise.Wait(delay);
        if (m_customVfx is { } vfx)
            vfx.BurstAt(m_customVfxBurstAtSelfPosition ? vfx.Transform.Position : arrivalPoint, random: true);
        else
            m_vfx.Play();
        m_customVfx = null;
        CallOnce(ref m_onVfxPlayed);
    }
}

public readonly record struct EventIconAnimationTarget(IconAnimator Animator, bool IsLeft);

public readonly record struct TweenData(float Duration, JTEase Ease, float StartDelay = 0f);

/// <param name="FadeDurationPercentDelay">The share of the fading in after which it begins.</param>
public readonly record struct SquashAndStretchData(float Strength, float Frequency, float Duration, float FadeDurationPercentDelay = 0f);
