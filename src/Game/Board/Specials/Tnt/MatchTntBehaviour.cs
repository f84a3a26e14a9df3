/*
 * Shows one pooled bomb. Build makes the parts, OnEnabled puts them back to their resting state
 * whenever the object is switched on, and an explosion or the rocket orbit plays the end. Each
 * ending stops the fidget and moves the bomb to the sorting place of blasts. The small explosion
 * replaces the body at once, while the two long ones wait at m_moment until their clip calls back,
 * and only then hide the body and start the particles.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>How a bomb looks, from its creation until it has gone off.</summary>
public sealed class MatchTntBehaviour : Component, IItemInitializer, ISorting, IScalable
{
    /// <summary>The instances refer to their behaviour.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("tnt", PrefabPool.NeverReturn, static root =>
    {
        MatchTntBehaviour bomb = root.SceneObject.AddComponent<MatchTntBehaviour>();
        bomb.Build(EngineHost.Current.Assets.Get<MatchTntLook>("look/tnt"));
        root.CustomReference = bomb;
    });

    /// <summary>
    /// These names must match the triggers of the controller in MatchTntLook.Motions.
    /// </summary>
    private static readonly int s_spawn = AnimatorHash.Of("Spawn");
    private static readonly int s_spin = AnimatorHash.Of("Spin");
    private static readonly int s_explodeLarge = AnimatorHash.Of("ExplodeLarge");
    private static readonly int s_rocketOrbit = AnimatorHash.Of("RocketOrbit");

    private MatchTntLook m_look = null!;
    private SortingGroup m_sortingGroup = null!;
    private Animator m_animator = null!;
    private SceneObject m_body = null!;
    private ParticleSystem m_spark = null!;
    private ParticleSystem m_smallExplosion = null!;
    private ParticleSystem m_smallExplosionLowQuality = null!;
    private ParticleSystem m_largeExplosion = null!;
    private ParticleSystem m_rocketComboExplosion = null!;
    private SceneObject m_rocket = null!;
    private Transform m_rocketPicture = null!;
    private AnimationViewportSoftLimit m_viewportLimit = null!;
    /// <summary>
    /// Awaited by the two long animations and reached from the callbacks of their clips.
    /// </summary>
    private ClipMoment m_moment = null!;
    private Fidget m_fidget = null!;

    /// <summary>For whoever lifts the bomb from the board.</summary>
    public ShadowController ShadowController { get; private set; } = null!;

    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        m_animator.SetTrigger(s_spawn);
        // The trigger is set before this check, so a bomb with DisableSpawn still plays its spawn
        // clip, whose end lights the spark. It only goes without the effect and the feedback.
        if (item.Flags.ContainsAny(BoardFlags.DisableSpawn))
            return;
        if (m_look.SpawnEffect is not null)
            m_look.SpawnEffect.Play(session, item);
        else
            Log.Exception(new InvalidOperationException("Tnt spawn effect is not set."));
        m_look.SpawnFeedback?.Play();
    }

    public void SetSorting(int layerId, int orderInLayer) =>
        (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);

    public void SetScale(Vector3 scale) => Transform.LocalScale = scale;

    /// <summary>
    /// Called by the end of the spawn clip, so the spark does not burn before the bomb has
    /// appeared.
    /// </summary>
    [DesignerCallable]
    public void OnSpawnAnimationEnd() => m_spark.Play();

    /// <summary>The bomb gives way to its explosion, which goes on by itself.</summary>
    public void ExplodeSmall(FXQuality fxQuality = FXQuality.Undefined)
    {
        m_fidget.End();
        // Takes the picture away together with the spark, which hangs below the body. The root
        // stays active, because the explosion plays below it.
        m_body.SetActive(false);
        ShadowController.SceneObject.SetActive(false);
        SetSorting(BoardOrder.Blast.LayerId, BoardOrder.Blast.OrderInLayer);
        (fxQuality == FXQuality.Low ? m_smallExplosionLowQuality : m_smallExplosion).Play();
        m_look.SmallExplosionFeedback?.Play();
    }

    /// <inheritdoc cref="ExplodeSmall"/>
    [PublicAPI]
    public Promise ExplodeSmallAsync(FXQuality fxQuality)
    {
        // The promise is resolved at once and does not wait for the particles.
        ExplodeSmall(fxQuality);
        return Promise.Resolved();
    }

    /// <inheritdoc cref="ExplodeLargeAsync"/>
    [PublicAPI]
    public void ExplodeLarge() => ExplodeLargeAsync().Forget();

    /// <summary>The bomb swells for two. Ends when it goes off.</summary>
    public async Promise ExplodeLargeAsync()
    {
        m_fidget.End();
        SetSorting(BoardOrder.Blast.LayerId, BoardOrder.Blast.OrderInLayer);
        m_look.LargeExplosionFeedback?.Play();
        // On false the method ends here: the body is not hidden, and neither the burst nor the end
        // feedback plays.
        if (!await m_moment.PlayAsync(s_explodeLarge))
            return;
        m_body.SetActive(false);
        m_largeExplosion.Play();
        m_look.LargeExplosionEndFeedback?.Play();
    }

    /// <summary>A rocket circles the bomb. Ends when both burst.</summary>
    /// <param name="isFromLeft">Where the rocket comes from.</param>
    public async Promise PlayRocketOrbitAnimation(bool isFromLeft)
    {
        m_fidget.End();
        SetSorting(BoardOrder.Blast.LayerId, BoardOrder.Blast.OrderInLayer);
        // Mirrors the whole orbit: a scale of -1 in x for a rocket from the left, 1 for one from
        // the right.
        m_rocket.Transform.LocalScale = new Vector3(isFromLeft ? -1f : 1f, 1f, 1f);
        // OnEnabled does not reset this place, so a pooled bomb needs it done before each orbit.
        m_rocketPicture.LocalPosition = Vector3.Zero;
        // Looked up at each play, because Build is given only the look and has no session to ask.
        // A session must be current here.
        m_viewportLimit.Camera = GameSession.Current!.SceneDependencyContainer.Resolve<Camera>();
        m_rocket.SetActive(true);
        m_look.LargeExplosionFeedback?.Play();
        if (!await m_moment.PlayAsync(s_rocketOrbit))
            return;
        m_body.SetActive(false);
        m_rocket.SetActive(false);
        m_rocketComboExplosion.Play();
        m_look.RocketComboExplosionFeedback?.Play();
    }

    /// <summary>The bomb turns until it explodes.</summary>
    public void Spin()
    {
        // Keeps an idle fidget from cutting into the spin. The fidget begins again only in
        // OnEnabled.
        m_fidget.End();
        m_animator.SetTrigger(s_spin);
    }

    /// <summary>
    /// ExplodeLargeAsync goes on when the clip calls this. The rocket's callback reaches the same
    /// moment, so the moment does not tell the two animations apart.
    /// </summary>
    [DesignerCallable]
    public void OnLargeExplosionCompleted() => m_moment.Reach();

    /// <summary>
    /// Lets PlayRocketOrbitAnimation go on to the burst.
    /// </summary>
    [DesignerCallable]
    public void OnRocketComboAnimationCompleted() => m_moment.Reach();

    /// <summary>
    /// Undoes what an ending left behind, such as the hidden body. Sorting and scale are not reset
    /// here; they come from outside through SetSorting and SetScale. Build must have run before, as
    /// it makes the parts used here.
    /// </summary>
    protected override void OnEnabled()
    {
        m_body.SetActive(true);
        m_rocket.SetActive(false);
        ShadowController.SceneObject.SetActive(false);
        m_fidget.Begin();
    }

    protected override void OnDisabled() => m_fidget.End();

    /// <summary>
    /// The object names "body", "rocket" and "orbit" are the paths by which the clips find what
    /// they move, so renaming or moving these objects breaks the animations.
    /// </summary>
    private void Build(MatchTntLook look)
    {
        m_look = look;
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        m_body = new SceneObject("body", Transform);
        SpecialPieces.AddSprite("picture", m_body.Transform, look.Body);
        ShadowController = ShadowController.Add(Transform, look.Body);
        m_rocket = new SceneObject("rocket", Transform);
        m_rocket.AddComponent<SortingGroup>();
        // The clips move the orbit node and the viewport limit sits on the picture below it, so
        // each has a transform of its own.
        m_rocketPicture = SpecialPieces.AddSprite("picture", new SceneObject("orbit", m_rocket.Transform).Transform, look.OrbitingRocket);
        m_viewportLimit = m_rocketPicture.SceneObject.AddComponent<AnimationViewportSoftLimit>(static limit => limit.Start = 0.05f);
        m_spark = AddEffect(look.Spark, m_body.Transform);
        m_spark.Transform.LocalPosition = new Vector3(look.SparkPlace, 0f);
        // The explosions hang below the root and not below the body, so that they stay active once
        // the body is hidden.
        m_smallExplosion = AddEffect(look.SmallExplosion, Transform);
        m_smallExplosionLowQuality = AddEffect(look.SmallExplosionLowQuality, Transform);
        m_largeExplosion = AddEffect(look.LargeExplosion, Transform);
        m_rocketComboExplosion = AddEffect(look.RocketComboExplosion, Transform);
        m_animator = SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
        m_moment = new ClipMoment(m_animator);
        m_fidget = new Fidget(m_animator, look.IdleIntervalRange);
    }

    /// <summary>
    /// Order 1 draws an effect above the body's picture, which AddSprite leaves at order 0.
    /// </summary>
    private static ParticleSystem AddEffect(ParticleEffect effect, Transform parent) =>
        ParticleSystem.Add(new SceneObject(effect.Name, parent), effect, sortingOrder: 1);
}
