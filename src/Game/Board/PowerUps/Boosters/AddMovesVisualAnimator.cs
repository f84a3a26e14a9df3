/*
 * Plays the reward of extra moves: a badge grows at the middle of the board, shrinks a little,
 * flies to the move counter and raises it. Add builds the object once, switched off, and Animate
 * can then be run again and again. Animate goes through Prepare, GrowAsync, FlyAsync and
 * AddMovesAsync, each of which waits through WaitAsync. As soon as that yields false, because the
 * session's wait failed or LevelQuitEvent came, the remaining steps are left out. The finally
 * block then stops the flight and switches the object off.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <summary>A badge that grows in the middle of the board, flies to the moves and adds two.</summary>
public sealed class AddMovesVisualAnimator : Component, IEventHandler<LevelQuitEvent>
{
    /// <summary>
    /// The sprite of the badge is chosen apart from this in Add and doesn't follow a change.
    /// </summary>
    private const int AddedMoves = 2;

    /// <summary>The share of its growth after which it sparkles.</summary>
    private const float BurstMoment = 0.9f;

    private ParticleSystem m_scaleUpVfx = null!;
    private ParticleSystem m_trailVfx = null!;
    private LocalScaleAnimation m_scaleUpAnimation1 = null!;
    private LocalScaleAnimation m_scaleDownAnimation1 = null!;
    private LocalScaleAnimation m_scaleDownAnimation2 = null!;
    private Transform m_imageTransform = null!;
    private TweenHandle m_flight;
    /// <summary>
    /// Lasts for one run: set by LevelQuitEvent, cleared when the object is switched on.
    /// </summary>
    private bool m_didQuit;

    public float MoveToTargetDuration { get; set; } = 0.5f;

    public float MoveToTargetStartDelay { get; set; } = 0.5f;

    public JTEase MoveToTargetEase { get; set; } = JTEase.InBack;

    public float DelayBetweenMoveAdd { get; set; } = 0.1f;

    public float DefaultImageScale { get; set; } = 0.431805f;

    /// <summary>Sparkles at the counter with each move.</summary>
    public AssetPointerSO MoveAddVfxPointer { get; set; } = null!;

    /// <summary>It is switched off between its flights.</summary>
    public static AddMovesVisualAnimator Add(Transform parent)
    {
        AssetStore assets = EngineHost.Current.Assets;
        SceneObject root = new("AddMoves", parent, isActive: false);
        root.AddComponent<SortingGroup>(g => g.SortingLayer = SortingUtility.BoardUIOverlay);
        SceneObject image = new("Image", root.Transform);
        image.AddComponent<SpriteRenderer>(r => (r.Sprite, r.SortingOrder) = (assets.Get<Sprite>("power_ups/two_moves"), 5));
        ParticleSystem.Add(new SceneObject("PS_FairyCircleBurst", root.Transform), assets.Get<ParticleEffect>("effects/booster_placed"));
        ParticleSystem.Add(new SceneObject("PS_FairyTrail", root.Transform), assets.Get<ParticleEffect>("effects/magic_trail"));

        AddMovesVisualAnimator animator = root.AddComponent<AddMovesVisualAnimator>();
        // The children have to exist by now, because they are looked up by name.
        animator.SetRefs();
        animator.m_scaleUpAnimation1 = AddScaling(root, 3.4f, 0.4f, JTEase.OutQuad);
        animator.m_scaleDownAnimation1 = AddScaling(root, 2.8f, 0.15f, JTEase.InOutQuad);
        // Zero seconds and the linear ease are only placeholders; FlyAsync sets both to match the
        // flight.
        animator.m_scaleDownAnimation2 = AddScaling(root, 1.2f, 0f, JTEase.Linear);
        animator.MoveAddVfxPointer = assets.Get<AssetPointerSO>("pointers/booster_placed");
        return animator;
    }

    /// <summary>Finds its parts by their names.</summary>
    public void SetRefs()
    {
        // The names must be the same as those in Add. A missing part would fail here at once.
        m_scaleUpVfx = Transform.Find("PS_FairyCircleBurst")!.SceneObject.GetComponent<ParticleSystem>()!;
        m_trailVfx = Transform.Find("PS_FairyTrail")!.SceneObject.GetComponent<ParticleSystem>()!;
        m_imageTransform = Transform.Find("Image")!;
    }

    /// <summary>Adds no more moves once the player has left the level.</summary>
    public async Promise Animate(GameSession session)
    {
        // Comes first, because it runs OnEnabled, which clears m_didQuit. Otherwise a quit in an
        // earlier run would end this one at its first wait.
        SceneObject.SetActive(true);
        try
        {
            Prepare(session);
            // A step that yields false keeps the next from starting, so a badge that didn't arrive
            // adds nothing. With the default values the steps last 1.05, 0.5 and 0.2 seconds.
            if (await GrowAsync(session) && await FlyAsync(session))
                await AddMovesAsync(session);
        }
        finally
        {
            // Runs after a failure as well. The flight may still be under way if the level was
            // left, and the object may have been destroyed, so its existence is checked before it
            // is switched off.
            m_flight.Kill();
            if (this.Exists())
                SceneObject.SetActive(false);
        }
    }

    public void OnEventReceived(ref LevelQuitEvent evt) => m_didQuit = true;

    protected override void OnCreated() => this.Listen<LevelQuitEvent>();

    protected override void OnEnabled() => m_didQuit = false;

    private static LocalScaleAnimation AddScaling(SceneObject root, float scale, float seconds, JTEase ease) =>
        root.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = root.Transform;
            a.SetIn(new Vector3(scale), seconds, ease);
            // All three scale the same root. Starting by themselves when it is switched on, they
            // would work against each other.
            a.StartOnAwake = false;
        });

    private void Prepare(GameSession session)
    {
        // The effects are used again in each run, and particles left from the last one would
        // otherwise show up at the new place.
        foreach (ParticleSystem effect in (ReadOnlySpan<ParticleSystem>)[m_scaleUpVfx, m_trailVfx])
        {
            effect.Stop();
            effect.Clear();
        }

        m_trailVfx.SetEmissionEnabled(false);
        Transform.LocalScale = Vector3.Zero;
        Transform.Position = session.BoardViewManager.GetBoardCenterPosition();
        // AddMovesAsync leaves the image at scale zero, so it would stay invisible in the next run
        // without this.
        m_imageTransform.LocalScale = new Vector3(DefaultImageScale);
    }

    private async Promise<bool> GrowAsync(GameSession session)
    {
        m_scaleUpAnimation1.AnimateIn();
        // The growth is waited for in two parts around the burst. Of 0.4 seconds, 0.36 pass before
        // it and 0.04 after it.
        if (!await WaitAsync(session, m_scaleUpAnimation1.InDuration * BurstMoment))
            return false;
        m_scaleUpVfx.Play();
        if (!await WaitAsync(session, m_scaleUpAnimation1.InDuration * (1f - BurstMoment)))
            return false;
        m_scaleDownAnimation1.AnimateIn();
        // Covers the shrinking and the pause before the flight: 0.15 + 0.5 = 0.65 seconds.
        return await WaitAsync(session, m_scaleDownAnimation1.InDuration + MoveToTargetStartDelay);
    }

    private Promise<bool> FlyAsync(GameSession session)
    {
        // The target is read once at the start, so the badge doesn't follow a counter that moves
        // during the flight.
        m_flight = Transform.JTMove(session.MoveCounter.ViewPosition, MoveToTargetDuration, MoveToTargetEase);
        m_scaleDownAnimation2.InDuration = MoveToTargetDuration;
        m_scaleDownAnimation2.InEase = MoveToTargetEase;
        m_scaleDownAnimation2.AnimateIn();
        m_trailVfx.SetEmissionEnabled(true);
        m_trailVfx.Play();
        // Waits for the time, not for the tween; both last MoveToTargetDuration.
        return WaitAsync(session, MoveToTargetDuration);
    }

    private async Promise AddMovesAsync(GameSession session)
    {
        // Hides the badge by its scale, because the object has to stay on until the moves are
        // counted. Switching it off is left to Animate.
        m_imageTransform.LocalScale = Transform.LocalScale = Vector3.Zero;
        m_trailVfx.SetEmissionEnabled(false);
        for (int i = 0; i < AddedMoves; i++)
        {
            // The moves are added one by one, each with its own burst. If the level is left
            // between them, the first stays added and the second is dropped.
            session.MoveCounter.MovesLeft++;
            MoveAddVfxPointer.GetValue<ParticleSystem>().BurstAt(session.MoveCounter.ViewPosition, random: true);
            if (!await WaitAsync(session, DelayBetweenMoveAdd))
                return;
        }
    }

    /// <returns>Whether the level is still being played.</returns>
    private async Promise<bool> WaitAsync(GameSession session, float seconds) => await session.WaitAsync(seconds) && !m_didQuit;
}
