using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Specials;

/// <summary>The shadow of something that has left the board. Whoever lifts it says how far it has come.</summary>
public sealed class ShadowController : Component
{
    /// <summary>For pictures that fly from the board to somewhere else. The instances refer to their shadow.</summary>
    [BoardPool(capacity: 16)]
    public static readonly PoolTemplate Template = new("FlightShadow", PrefabPool.NeverReturn, static root =>
    {
        SpriteMeshRenderer renderer = new SceneObject("Picture", root.Transform).AddComponent<SpriteMeshRenderer>();
        root.CustomReference = root.SceneObject.AddComponent<ShadowController>(shadow => shadow.SetUp(renderer, renderer.Transform));
    });

    /// <summary>Where the shadow falls, in degrees from the right. The light comes from the top left.</summary>
    [Designer]
    private float m_angle = 280f;

    [Designer]
    private bool m_applyRotation = true;

    [Designer]
    private float m_positionMultiplier = 1f;

    [Designer(Min = 0)]
    private float m_baseScale = 0.25f;

    [Designer(Min = 0, Max = 1)]
    private float m_maxAlpha = 0.8f;

    [Designer(Min = 0.01)]
    private float m_fadeInDuration = 0.25f;

    [Designer(Min = 0, Max = 1)]
    private float m_fixedPercentage;

    private bool m_fadingIn;

    private SpriteMeshRenderer m_renderer = null!;

    /// <summary>The renderer's object unless that has a size of its own.</summary>
    private Transform m_moved = null!;
    private Transform? m_target;
    private Renderer? m_targetRenderer;

    /// <summary>From 0 at the start to 1 at the end.</summary>
    public float Percentage { get; set; }

    /// <summary>Whether the shadow keeps one height whatever <see cref="Percentage"/> says.</summary>
    [Designer]
    public bool UseFixedPercentage { get; set; }

    public Vector3 Direction => Vector3.Transform(Vector3.UnitX, Rotations.FromDegrees(m_angle));

    /// <summary>How far the shadow falls beside what casts it, in units of the world.</summary>
    public Curve PositionCurve { get; set; } = Curve.Linear((0f, 0f), (0.4f, 0.35f), (1f, 0.1f));

    public Curve ScaleCurve { get; set; } = Curve.Linear((0f, 1f), (0.4f, 0.9f), (1f, 1f));

    public Curve AlphaCurve { get; set; } = Curve.Linear((0f, 0f), (0.15f, 0.3f), (0.7f, 0.3f), (1f, 0f));

    /// <summary>For what rises from the board and comes down again in one piece. Whoever lifts it switches the object on.</summary>
    public static ShadowController Add(Transform parent, Sprite sprite)
    {
        SceneObject node = new("shadow", parent);
        node.SetActive(false);
        Transform picture = SpecialPieces.AddSprite("picture", new SceneObject("size", node.Transform).Transform, sprite);
        return node.AddComponent<ShadowController>(shadow =>
        {
            shadow.SetUp(picture.SceneObject.GetComponent<SpriteMeshRenderer>()!, picture.Parent!);
            shadow.PositionCurve = Curve.Linear((0f, 0f), (1f, 0.45f));
            shadow.ScaleCurve = Curve.Linear((0f, 1f), (1f, 0.85f));
            shadow.AlphaCurve = Curve.Linear((0f, 0f), (0.2f, 0.3f), (1f, 0.22f));
        });
    }

    /// <summary>Follows the target from now on, right below it.</summary>
    public void SetTarget(Transform targetTransform)
    {
        m_target = targetTransform;
        m_targetRenderer = targetTransform.SceneObject.GetComponent<Renderer>();
        Transform.SetParent(targetTransform, keepWorldPlace: false);
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = Vector3.One;
    }

    public void UpdateSprite(Sprite? sprite) => m_renderer.Sprite = sprite;

    /// <summary>Lifts the shadow from 0 to 1, unless that is under way.</summary>
    public async Promise FadeInAsync()
    {
        if (Enabled && m_fadingIn)
            return;

        Percentage = 0f;
        Enabled = true;
        m_fadingIn = true;
        while (m_fadingIn && Percentage < 1f)
        {
            Percentage = Math.Min(Percentage + (TimeUtility.ClampedDeltaTime / m_fadeInDuration), 1f);
            await Promise.Yield();
        }

        m_fadingIn = false;
    }

    protected override void OnEnabled() => m_renderer.Enabled = true;

    protected override void OnLateUpdate()
    {
        if (!m_target.Exists())
            return;
        float height = UseFixedPercentage ? m_fixedPercentage : Percentage;
        m_moved.LocalPosition = m_target.ToLocalDirection(Direction) * (PositionCurve.Evaluate(height) * m_positionMultiplier);
        if (m_applyRotation)
            m_moved.Rotation = m_target.Rotation;

        m_moved.LocalScale = new Vector3(new Vector2(ScaleCurve.Evaluate(height) * m_baseScale), 1f);
        m_renderer.Color = new Color(0f, 0f, 0f, AlphaCurve.Evaluate(height) * m_maxAlpha);
        if (m_targetRenderer is null)
            return;
        m_renderer.SortingLayer = m_targetRenderer.SortingLayer;
        m_renderer.SortingOrder = m_targetRenderer.SortingOrder - 1;
    }

    protected override void OnDisabled()
    {
        Percentage = 0f;
        m_target = null;
        m_renderer.Enabled = m_fadingIn = false;
    }

    private void SetUp(SpriteMeshRenderer renderer, Transform moved)
    {
        m_renderer = renderer;
        m_moved = moved;
    }
}
