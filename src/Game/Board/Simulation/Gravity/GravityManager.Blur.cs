using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Simulation;

/// <content>The blur of items that fall fast: a smeared picture, and faint copies of it that trail behind.</content>
public sealed partial class GravityManager
{
    /// <summary>Slower displays show single pictures, which a trail would only double.</summary>
    private const float LowestBlurredRefreshRate = 45f;

    /// <summary>How quickly the trail takes notice of a change of speed, per second.</summary>
    private const float BlurSharpness = 16f;

    private const float DepthStep = 0.001f;

    private readonly Stack<SpriteMeshRenderer[]> m_spareTrails = new();

    [Designer]
    private List<Sprite> m_defaultSprites = [];

    /// <summary>The smeared pictures, in the order of <see cref="m_defaultSprites"/>.</summary>
    [Designer]
    private List<Sprite> m_blurSprites = [];

    [Designer]
    private bool m_useBlur;

    /// <summary>The way from one copy to the next at full speed, in slots.</summary>
    [Designer(Min = 0)]
    private float m_blurStep = 0.1f;

    [Designer(Min = 0)]
    private int m_blurCount = 5;

    /// <summary>In cells per second; the trail opens from here on.</summary>
    [Designer]
    private float m_blurMinSpeed = 5f;

    /// <summary>In cells per second; the trail is as long as it gets.</summary>
    [Designer]
    private float m_blurMaxSpeed = 20f;

    /// <summary>The seconds in which the trail catches up with a landed item.</summary>
    [Designer(Min = 0)]
    private float m_blurCleanDuration = 0.1f;

    /// <summary>From the nearest copy at 0 to the last one at 1.</summary>
    [Designer]
    private Curve m_blurAlphaCurve = Curve.Linear((0f, 0.35f), (1f, 0.05f));

    private SpriteRendererPool m_spriteRendererPool = null!;
    private bool m_blurEnabled;

    [PublicAPI]
    public Sprite? GetBlurSprite(Sprite? sprite) => GetTwin(sprite, m_defaultSprites, m_blurSprites);

    [PublicAPI]
    public Sprite? GetDefaultSprite(Sprite? sprite) => GetTwin(sprite, m_blurSprites, m_defaultSprites);

    public void EnableBlur(GraphicHandle gHandle) => SwapSprite(gHandle, m_defaultSprites, m_blurSprites);

    public void DisableBlur(GraphicHandle gHandle) => SwapSprite(gHandle, m_blurSprites, m_defaultSprites);

    private static Sprite? GetTwin(Sprite? sprite, List<Sprite> sprites, List<Sprite> twins) =>
        sprite is not null && sprites.IndexOf(sprite) is var index and >= 0 && index < twins.Count ? twins[index] : null;

    private void SwapSprite(GraphicHandle gHandle, List<Sprite> sprites, List<Sprite> twins)
    {
        if (m_useBlur && gHandle.IsValid && m_graphicManager.GetGraphic(gHandle).Target is SpriteMeshRenderer target)
            target.Sprite = GetTwin(target.Sprite, sprites, twins) ?? target.Sprite;
    }

    private void PrepareBlur(IDependencyContainer sceneContainer)
    {
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
        m_blurEnabled = m_useBlur && EngineHost.Current.Platform.RefreshRate > LowestBlurredRefreshRate;
    }

    private async Promise BlurAsync(Item item, GraphicHandle gHandle)
    {
        if (!item.Flags.ContainsAny(BoardFlags.LinkItem) || m_graphicManager.GetGraphic(gHandle).Target is not SpriteMeshRenderer target)
            return;
        GameSession session = Session;
        EnableBlur(gHandle);
        SpriteMeshRenderer[] trail = RentTrail(target);
        float speed = m_blurMinSpeed;
        float step = 0f;
        while (gHandle.IsValid && m_fallStates.TryGetValue(item, out FallState fall))
        {
            speed = float.Lerp(speed, fall.Speed, Math.Min(BlurSharpness * TimeUtility.ClampedDeltaTime, 1f));
            step = m_blurStep * Math.Clamp((speed - m_blurMinSpeed) / (m_blurMaxSpeed - m_blurMinSpeed), 0f, 1f);
            PlaceTrail(trail, target.Transform, step);
            if (!await session.NextLateFrameAsync())
                return;
        }

        // It may have set out again already.
        if (!IsFalling(item))
            DisableBlur(gHandle);
        for (float left = m_blurCleanDuration; left > 0f && gHandle.IsValid; left -= TimeUtility.ClampedDeltaTime)
        {
            PlaceTrail(trail, target.Transform, step * left / m_blurCleanDuration);
            if (!await session.NextLateFrameAsync())
                return;
        }

        ReturnTrail(trail);
    }

    private SpriteMeshRenderer[] RentTrail(SpriteMeshRenderer target)
    {
        SpriteMeshRenderer[] trail = m_spareTrails.TryPop(out SpriteMeshRenderer[]? spare) ? spare : new SpriteMeshRenderer[m_blurCount];
        for (int i = 0; i < trail.Length; i++)
        {
            SpriteMeshRenderer copy = trail[i] = m_spriteRendererPool.Rent();
            copy.Sprite = target.Sprite;
            copy.Color = Color.White.WithAlpha(m_blurAlphaCurve.Evaluate(trail.Length > 1 ? i / (trail.Length - 1f) : 0.5f));
            copy.SortingLayer = target.SortingLayer;
            copy.SortingOrder = target.SortingOrder;
            copy.OverrideMaterial = target.OverrideMaterial;
            copy.DrawMode = target.DrawMode;
            copy.BlendType = target.BlendType;
            // Never outside the board, and all alike, so that they are drawn together.
            copy.SetMaskMode(MaskMode.VisibleInsideMask, SpawnManager.MaskChannel);
        }

        return trail;
    }

    private void ReturnTrail(SpriteMeshRenderer[] trail)
    {
        foreach (SpriteMeshRenderer copy in trail)
            m_spriteRendererPool.Release(copy);
        m_spareTrails.Push(trail);
    }

    private static void PlaceTrail(SpriteMeshRenderer[] trail, Transform target, float step)
    {
        for (int i = 0; i < trail.Length; i++)
        {
            Transform copy = trail[i].Transform;
            copy.Position = target.Position + new Vector3(0f, step * (i + 1), DepthStep * (i + 1));
            copy.Rotation = target.Rotation;
            copy.LocalScale = target.LocalScale;
        }
    }
}
