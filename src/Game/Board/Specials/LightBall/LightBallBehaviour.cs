/*
 * Plays the life of a light ball on one reusable object: spawn, idle fidgets, the spin while it
 * shoots, and one of two explosions. Build creates the parts once, OnEnabled resets the state for
 * each use, and InitializeForItem starts the spawn clip. The async methods set an animator trigger
 * through the shared ClipMoment and wait until the clip calls back into one of the public On...
 * methods, so the animation decides when the game goes on. LightBallComponentSystem awaits
 * StartExplodeAsync before the shots and StopExplodeAsync after them. Rise opens both the normal
 * and the large course, and its effect on sorting lasts until the object is enabled again.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>How a light ball looks, from its creation until it is gone, and what its targets show.</summary>
public sealed partial class LightBallBehaviour : Component, IItemInitializer, ISorting
{
    /// <summary>The instances refer to their behaviour.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("light_ball", PrefabPool.NeverReturn, static root =>
    {
        LightBallBehaviour ball = root.SceneObject.AddComponent<LightBallBehaviour>();
        ball.Build(EngineHost.Current.Assets.Get<LightBallLook>("look/light_ball"));
        root.CustomReference = ball;
    });

    /// <summary>
    /// These names have to match the triggers of the controller in LightBallLook.Motions.
    /// </summary>
    private static readonly int s_spawn = AnimatorHash.Of("Spawn");
    private static readonly int s_startAction = AnimatorHash.Of("StartAction");
    private static readonly int s_stopAction = AnimatorHash.Of("StopAction");
    private static readonly int s_burst = AnimatorHash.Of("Burst");

    private LightBallLook m_look = null!;
    private SortingGroup m_sortingGroup = null!;
    private Animator m_animator = null!;
    private ClipMoment m_moment = null!;
    private Fidget m_fidget = null!;
    private ParticleSystem m_action = null!;
    private ParticleSystem m_explosion = null!;
    private ParticleSystem m_largeExplosion = null!;
    private AudioSource m_spinSource = null!;
    private TweenHandle m_spinFade;
    /// <summary>
    /// Set by Rise and cleared in OnEnabled; while it is true, SetSorting ignores its arguments, so
    /// a late call from the board can't pull the ball down.
    /// </summary>
    private bool m_isActing;

    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        // The trigger is set even with DisableSpawn; that flag skips just the effect and the
        // feedback below.
        m_animator.SetTrigger(s_spawn);
        // ExplodeLargeAsync moves the whole object to the overlay layer, so a reused one has to be
        // brought back here.
        SceneObject.SetLayerRecursively(LayerUtility.DefaultLayer);
        if (item.Flags.ContainsAny(BoardFlags.DisableSpawn))
            return;
        m_look.SpawnEffect?.Play(session, item);
        m_look.SpawnFeedback?.Play();
    }

    /// <summary>A ball at work stays above the board.</summary>
    public void SetSorting(int layerId, int orderInLayer)
    {
        if (!m_isActing)
            (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);
    }

    /// <summary>The ball begins to spin. Ends when it can shoot.</summary>
    public async Promise StartExplodeAsync()
    {
        Rise();
        // Starts silent so that the loop fades in over 0.2 seconds instead of cutting in.
        m_spinSource.Volume = 0f;
        m_spinSource.Play();
        // The goal is worked out once: a player volume of 0.5 and a SpinVolume of 0.8 give 0.4,
        // and a later change of the setting doesn't reach a running spin.
        FadeSpinSound(SfxPlayer.Instance.GetVolume() * m_look.SpinVolume, 0.2f);
        m_look.StartFeedback?.Play();
        m_action.Play();
        await m_moment.PlayAsync(s_startAction);
    }

    /// <summary>The ball gives way to its explosion, which goes on by itself.</summary>
    public async Promise StopExplodeAsync()
    {
        m_look.EndFeedback?.Play();
        // ExplosionDuration limits the wait for the clip. On false the method ends before
        // overlays, sound and particles are touched; OnDisabled still stops the sound.
        if (!await m_moment.PlayAsync(s_stopAction, m_look.ExplosionDuration, "LightBallBehaviour.StopExplodeAsync timeout"))
            return;
        ReleaseBoosterOverlays();
        FadeSpinSound(0f, 0.1f);
        m_action.Stop();
        m_explosion.Play();
        m_look.ExplosionFeedback?.Play();
    }

    /// <summary>The ball gathers all its light. Ends when that breaks out.</summary>
    public async Promise ExplodeLargeAsync()
    {
        Rise();
        m_look.LargeStartFeedback?.Play();
        // Draws the ball with the overlay layer; children are included, so the particles started
        // below move along.
        SceneObject.SetLayerRecursively(LayerUtility.UIOverlayLayer);
        m_action.Play();
        if (!await m_moment.PlayAsync(s_burst))
            return;
        m_action.Stop();
        m_largeExplosion.Play();
        m_look.LargeExplosionFeedback?.Play();
    }

    /// <summary>
    /// The clips call these three by name, so renaming one breaks its animation event. Each reaches
    /// the same moment, whichever clip is being awaited.
    /// </summary>
    [DesignerCallable]
    public void OnExplosionStarted() => m_moment.Reach();

    [DesignerCallable]
    public void OnExplosionCompleted() => m_moment.Reach();

    [DesignerCallable]
    public void OnLargeExplosionCompleted() => m_moment.Reach();

    protected override void OnEnabled()
    {
        // The object comes back from a pool, so what the last ball left behind is cleared before
        // fidgeting starts.
        m_isActing = false;
        m_boosterOverlays.Clear();
        m_fidget.Begin();
    }

    protected override void OnDisabled()
    {
        // Rise may have ended the fidgets already, so End has to bear a second call.
        m_fidget.End();
        // A fade still running would go on changing the volume of a source that the next ball
        // uses.
        m_spinFade.Kill();
        m_spinSource.Stop();
    }

    private void Build(LightBallLook look)
    {
        m_look = look;
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        // The controller moves this child by its name "body"; the particles hang on the root
        // instead and don't follow that motion.
        Transform body = new SceneObject("body", Transform).Transform;
        SpecialPieces.AddSprite("picture", body, look.Body, order: 1);
        m_action = ParticleSystem.Add(new SceneObject("action", Transform), look.Action);
        m_explosion = ParticleSystem.Add(new SceneObject("explosion", Transform), look.Explosion, sortingOrder: 2);
        m_largeExplosion = ParticleSystem.Add(new SceneObject("large_explosion", Transform), look.LargeExplosion, sortingOrder: 2);
        m_spinSource = SceneObject.AddComponent<AudioSource>(source => (source.Clip, source.Loop) = (look.SpinSound, true));
        m_animator = SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
        // ClipMoment and Fidget both drive the animator, so it has to exist first.
        m_moment = new ClipMoment(m_animator);
        m_fidget = new Fidget(m_animator, look.IdleIntervalRange);
    }

    private void Rise()
    {
        m_isActing = true;
        // A fidget during the action could set its own trigger and disturb the clip that is being
        // awaited.
        m_fidget.End();
        BoardOrder.LightBall.ApplyTo(m_sortingGroup);
    }

    private void FadeSpinSound(float volume, float seconds)
    {
        // Ends the earlier fade first, or a fade-in and a fade-out could both write the volume.
        m_spinFade.Kill();
        m_spinFade = m_spinSource.JTVolume(volume, seconds);
    }
}
