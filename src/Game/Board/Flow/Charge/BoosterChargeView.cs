/*
 * Shows a charge as a bar with a charger who throws finished boosters to their slots. Prepare
 * comes first, as it stores the session and decides whether the level has a charger at all.
 * SetProgress and SetPrediction just set targets, which OnLateUpdate lets the two fills approach
 * frame by frame; while the state is charge, it also ends the charging once the bar has caught up.
 * TriggerState drives the animator, AwaitSpit waits for the clip's spit, and AnimateItem flies an
 * item from the bar to its slot.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>A charger with a bar that fills, who spits boosters onto the board. Whoever generates them tells him what to do.</summary>
public sealed partial class BoosterChargeView : BoardSceneComponent<BoosterChargeView>
{
    public static readonly int H_CHARGE = AnimatorHash.Of("charge");
    public static readonly int H_CHARGE_END = AnimatorHash.Of("charge_end");
    public static readonly int H_THROW = AnimatorHash.Of("throw");
    public static readonly int H_LAND = AnimatorHash.Of("land");
    public static readonly int H_BLAST1 = AnimatorHash.Of("blast1");
    public static readonly int H_BLAST2 = AnimatorHash.Of("blast2");
    public static readonly int H_IDLE_BLINK = AnimatorHash.Of("idle_blink");
    public static readonly int H_IDLE_LONG = AnimatorHash.Of("idle_long");
    public static readonly int H_SPIT = AnimatorHash.Of("spit");

    /// <summary>The share of the gap that a fill closes in a second.</summary>
    private const float FillSpeed = 6f;

    /// <summary>
    /// The fill nears its target by a share of the gap and might never quite reach it, so this much
    /// counts as reached.
    /// </summary>
    private const float CaughtUpGap = 0.01f;

    private bool m_isEnabled;
    private float m_targetFill;
    private float m_predictionTargetFill;

    public GameSession? Session { get; private set; }

    /// <summary>The last one triggered.</summary>
    public BoosterChargeState State { get; private set; }

    public bool IsAvailable { get; private set; }

    public void Prepare(GameSession session)
    {
        Session = session;
        m_fillImage.FillAmount = m_targetFill = 0f;
        // Can come before m_isEnabled is updated, because SetAvailable(false) gives false whatever
        // that flag holds.
        ResetAvailability();
        m_isEnabled = !session.Level.ContainsAny(LevelFlags.DisableBoosterGenerator);
        m_mecanimHelper.Renderer.Enabled = m_isEnabled;
        m_fillImageBackground.SceneObject.SetActive(m_isEnabled);
        m_lockImage.SceneObject.SetActive(!m_isEnabled);
    }

    /// <summary>
    /// Moves both targets, so an earlier prediction is replaced by the real progress.
    /// </summary>
    public void SetProgress(float progress) => m_targetFill = m_predictionTargetFill = progress;

    public void SetPrediction(float progress) => m_predictionTargetFill = progress;

    [PublicAPI]
    public void SetProgressImmediate(float progress)
    {
        SetProgress(progress);
        m_fillImage.FillAmount = m_predictionFillImage.FillAmount = progress;
    }

    /// <summary>Nothing is available in a level without the generator.</summary>
    public void SetAvailable(bool isAvailable)
    {
        IsAvailable = m_isEnabled && isAvailable;
        foreach (ParticleSystem system in m_availableParticles)
            system.IsEmissionEnabled = IsAvailable;
    }

    public void TriggerState(BoosterChargeState state)
    {
        // Kept even for a state without a trigger, such as freeze; the animator then goes on as it
        // was.
        State = state;
        if (GetTrigger(state) is { } trigger)
            m_mecanimHelper.Animator.SetTrigger(trigger);
    }

    /// <summary>Ends the charging once the bar has caught up.</summary>
    public void TryEndCharge()
    {
        // A target of 1 with the bar at 0.995 leaves 0.005 and ends the charging. A target below
        // the bar gives a negative gap and ends it too.
        if (m_targetFill - m_fillImage.FillAmount <= CaughtUpGap)
            TriggerState(BoosterChargeState.charge_end);
    }

    /// <summary>Ends at the moment of the next spit at which the booster leaves his mouth.</summary>
    public async Promise AwaitSpit()
    {
        // Subscribe by calling this before the spit happens, as an earlier one isn't remembered.
        // The wait also ends if the view is destroyed, so its end alone doesn't prove that he has
        // spat.
        bool hasSpat = false;
        m_callbackListener.OnSpit += OnSpit;
        await Promise.WaitUntil(() => hasSpat || !this.Exists());

        void OnSpit()
        {
            m_callbackListener.OnSpit -= OnSpit;
            hasSpat = true;
        }
    }

    /// <summary>Lets an item grow from nothing on its way from the charger to its slot.</summary>
    /// <param name="path">From now on the flight's own.</param>
    public async Promise AnimateItem(Item item, TweenPathData path)
    {
        GameSession session = Session ?? throw new InvalidOperationException("The view hasn't been prepared.");
        GraphicManager graphics = session.GraphicManager;
        session.BoardViewManager.CheckOutOfRange(item.Address.Slot);
        Vector3 start = GetChargerPosition();
        // Measured in a straight line, whatever the path: a distance of 6 at a speed of 3 takes 2
        // seconds.
        float duration = Vector3.Distance(start, session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot)) / m_settings.BombMoveSpeed;
        GraphicHandle graphic = graphics.GetOwnedHandle(item);
        // Null for a graphic that isn't a skeletal puppet; it flies all the same, without the
        // throw and land motions.
        Animator? animator = (graphics.GetGraphic(graphic).Target as SkeletalAnimatorHelper)?.Animator;
        animator?.TrySetTrigger(H_THROW);

        OffsetHandle scale = graphics.ScaleOffset.Create(graphic, Vector3.Zero);
        OffsetHandle sorting = graphics.SortingOffset.Create(graphic, BoardOrder.Thrown);
        graphics.SetPosition(graphic, start);
        // Not awaited, because the growth below lasts just as long and is what the method waits
        // for.
        _ = graphics.AnimatePath(graphic, path, duration, m_settings.BombMoveEase);
        if (!await session.WaitAsync(JobTweenExt.JTFloat(0f, 1f, duration, JTEase.OutElastic, (_, size) =>
        {
            // The tween may still call this when the session is over or the offset is gone.
            if (session.IsCurrent && graphics.ScaleOffset.IsValid(scale))
                graphics.ScaleOffset.SetValue(scale, new Vector3(size));
        })))
            return;

        session.AudioManager.QueueAudio(m_settings.BombReachBoardAudio);
        if (graphic.IsValid)
            animator?.TrySetTrigger(H_LAND);
        // The offsets are for the flight alone; removing them gives the item back its own size and
        // order.
        graphics.ScaleOffset.TryRemove(scale);
        graphics.SortingOffset.TryRemove(sorting);
    }

    [PublicAPI]
    public Transform GetHatTransform() => GetChargerRenderer().Transform;

    public Renderer GetChargerRenderer() => m_mecanimHelper.Renderer;

    /// <summary>
    /// Relies on Build having collected at least one system.
    /// </summary>
    public ParticleSystem GetAvailableParticleSystem() => m_availableParticles[0];

    [PublicAPI]
    public RectTransform GetChargeRectTransform() => m_fillImageBackground.RectTransform;

    /// <summary>
    /// The middle of the bar's fill, not the puppet's mouth, is where flights begin.
    /// </summary>
    public Vector3 GetChargerPosition() => m_fillImage.Transform.Position;

    /// <summary>A tap on the charger does nothing: he spits by himself.</summary>
    public void OnButtonClicked()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ResetAvailability();
    }

    protected override void OnLateUpdate()
    {
        // At 60 frames a second the share is 6 / 60 = 0.1, so a gap of 0.5 shrinks by 0.05. The
        // clamp keeps a frame longer than a sixth of a second from overshooting the target.
        float share = Math.Clamp(FillSpeed * EngineHost.Current.Clock.DeltaTime, 0f, 1f);
        m_fillImage.FillAmount = float.Lerp(m_fillImage.FillAmount, m_targetFill, share);
        m_predictionFillImage.FillAmount = float.Lerp(m_predictionFillImage.FillAmount, m_predictionTargetFill, share);
        if (State == BoosterChargeState.charge)
            TryEndCharge();
    }

    private static int? GetTrigger(BoosterChargeState state) => state switch
    {
        BoosterChargeState.air => H_THROW,
        BoosterChargeState.air_stop => H_LAND,
        BoosterChargeState.blastlvl1 => H_BLAST1,
        BoosterChargeState.blastlvl2 => H_BLAST2,
        BoosterChargeState.charge => H_CHARGE,
        BoosterChargeState.idle_blink => H_IDLE_BLINK,
        BoosterChargeState.idle_long => H_IDLE_LONG,
        BoosterChargeState.spit => H_SPIT,
        BoosterChargeState.charge_end => H_CHARGE_END,
        _ => null,
    };

    private void ResetAvailability()
    {
        SetAvailable(false);
        // Left playing with its emission off, so that SetAvailable merely has to switch emission
        // on.
        GetAvailableParticleSystem().Play();
    }
}
