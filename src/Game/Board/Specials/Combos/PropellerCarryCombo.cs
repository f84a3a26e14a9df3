/*
 * Lets a propeller circle with another piece, fly it to a target and set it off there. PlayAsync
 * puts a looping sound around CarryAsync, which takes both views, destroys the items, starts the
 * flight through Launch, moves the shadow in FollowAsync and finally calls Fire. Subclasses supply
 * the ranges, the shadow and what Fire does. The graphics outlive their items, so CarryAsync
 * tracks in local handles what it must still release if something throws.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A propeller carries another piece to where that hits most.</summary>
/// <typeparam name="TData">The record of the other piece.</typeparam>
/// <typeparam name="TView">What the other piece looks like.</typeparam>
public abstract class PropellerCarryCombo<TData, TView>(float orbitSeparationReduction) : SpecialPieceCombo
    where TData : unmanaged, IComponentData
    where TView : Component
{
    /// <summary>More than any flight takes.</summary>
    private const float OrbitLoops = 1000f;

    [Designer(Min = 0)]
    private float m_orbitSpeed = 1f;

    /// <summary>
    /// The subclass passes the initial value to the constructor: 0.35 for a bomb, 0.5 for a rocket.
    /// </summary>
    [Designer(Min = 0, Max = 1)]
    private float m_orbitSeparationReduction = orbitSeparationReduction;

    /// <summary>The seconds for which the two circle each other before they take off.</summary>
    [Designer(Min = 0)]
    private float m_idleOrbitDuration = 0.35f;

    [Designer(Min = 0.01)]
    private float m_propellerFlightSpeed = 1f;

    [Designer(Min = 0.01)]
    private float m_propellerScale = 1.1f;

    /// <summary>The seconds for which nothing falls into the two cells at least.</summary>
    [Designer(Min = 0)]
    private float m_itemDestroyDelay = 0.15f;

    /// <summary>How high the two seem to be, over the flight.</summary>
    [Designer]
    private Curve m_shadowOverLifetimeCurve = Curve.Linear((0f, 0f), (0.3f, 1f), (0.8f, 1f), (1f, 0f));

    /// <summary>Heard from the start of the orbit to the landing.</summary>
    [Designer]
    private AudioData? m_audio;

    /// <summary>
    /// Asks the solver for the best flight of a single propeller with the range of this pair and
    /// takes its score. Without a valid solution the pair is worth 0.
    /// </summary>
    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2)
    {
        RangeParameters range = GetRatedRange(session, item1, item2);
        using PropellerState state = PropellerSolver.GetState(session, Allocator.Temp, range, isCombo: true);
        using PropellerSolution solution = PropellerSolver.Solve(state, session.Level.Width, session.Level.Height, numPropellers: 1, range, propellerIndex: -1);
        return solution.IsValid ? solution.State.Score : 0f;
    }

    /// <summary>Keeps the two cells empty for a moment.</summary>
    public async Promise DelayFall(GameSession session, int cell1, int cell2)
    {
        // Both flags are set before the first wait, so they already hold when a caller that
        // doesn't await this method goes on.
        session.BoardManager.AddFlags(cell1, BoardFlags.DisableSlotFall);
        session.BoardManager.AddFlags(cell2, BoardFlags.DisableSlotFall);
        if (!await session.WaitAsync(m_itemDestroyDelay))
            return;

        session.BoardManager.RemoveFlags(cell2, BoardFlags.DisableSlotFall);
        session.BoardManager.RemoveFlags(cell1, BoardFlags.DisableSlotFall);
    }

    protected override async Promise PlayAsync(ComboRun run)
    {
        using DisposableAudioSource token = SfxPlayer.Instance.RentSource(out AudioSource source);
        FadeIn(source);
        // CarryAsync catches its own exceptions, so the sound also fades out after a failed combo.
        // The source is returned only after the 0.2 seconds of fading.
        if (await run.Session.WaitAsync(CarryAsync(run)))
            await source.JTVolume(0f, 0.2f);
    }

    /// <summary>The piece leaves the board.</summary>
    protected virtual void OnLifted(TView view)
    {
    }

    /// <summary>What the piece hits where it comes down.</summary>
    protected abstract RangeParameters GetHitRange(TData data);

    /// <summary>What the pair is rated by.</summary>
    /// <exception cref="InvalidOperationException">Neither item is such a piece.</exception>
    protected abstract RangeParameters GetRatedRange(GameSession session, Item item1, Item item2);

    protected abstract ShadowController GetShadow(TView view);

    /// <summary>The piece has been brought to the target. Its graphic is to be released.</summary>
    protected abstract void Fire(ComboRun run, int target, TData data, GraphicHandle graphic);

    /// <summary>Never fails: whatever goes wrong, nothing is left hanging over the board, and no item without its picture.</summary>
    private async Promise CarryAsync(ComboRun run)
    {
        GameSession session = run.Session;
        // What has been taken and not yet passed on.
        GraphicHandle propellerGraphic = default;
        GraphicHandle loadGraphic = default;
        // Set only while the orbit runs, so that the catch block knows whether there is one to
        // stop.
        OrbitBehaviour? orbit = null;
        try
        {
            Item propellerItem = run.Find<MatchPropellerData>(out Item loadItem);
            // A copy, because the item is destroyed before Launch and Fire need the record.
            TData data = session.ItemManager.GetComponent<TData>(loadItem).Value;
            MatchPropellerBehaviour propeller = run.TakeView<MatchPropellerBehaviour>(propellerItem, out propellerGraphic);
            TView load = run.TakeView<TView>(loadItem, out loadGraphic);
            OnLifted(load);
            session.GraphicManager.Lock(propellerGraphic);
            session.GraphicManager.Lock(loadGraphic);
            orbit = BeginOrbit(run, propeller.PositionTransform, load.Transform);
            // This must come after both views have been taken and the record has been copied, as
            // all of these are used until the landing.
            run.DestroyItems();
            // Runs beside the orbit: by default the flags go after 0.15 seconds, while the pair
            // circles for 0.35.
            DelayFall(session, run.Cell1, run.Cell2).Forget();
            if (!await session.WaitAsync(m_idleOrbitDuration))
                return;

            // The run is disposed here, before the flight, and once more by the using in
            // ExecuteComboAsync, so Dispose has to bear a second call. The cells of the run are
            // still read afterwards.
            run.Dispose();
            // From here on the flight moves and scales the orbit instead of the propeller alone,
            // which takes the load along. It has to be set before Launch.
            propeller.PositionTransform = propeller.ScaleTransform = orbit.Transform;
            propeller.ShadowOverProgress = m_shadowOverLifetimeCurve;
            // Preserved because FollowAsync first polls the promise in each frame and then awaits
            // it.
            Promise flight = Launch(run, data, propellerGraphic).Preserve();
            // The flight owns this graphic now. Clearing the handle keeps the catch block from
            // releasing it a second time.
            propellerGraphic = default;
            if (!await session.WaitAsync(FollowAsync(session, flight, propeller, GetShadow(load))))
                return;

            orbit.StopOrbit();
            orbit = null;
            // Read only after the flight has ended, so that the load goes off where the propeller
            // came down.
            int target = propeller.CurrentTargetCell;
            // The orbit has moved, scaled and turned the load, so it is put squarely onto the
            // target before it fires.
            load.Transform.Position = session.BoardViewManager.GetSlotWorldPosition(target);
            (load.Transform.LocalScale, load.Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
            run.AnnounceDamage(target);
            Fire(run, target, data, loadGraphic);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"{GetType().Name}: Failed to execute combo", exception));
            // Without a current session there is no board to tidy up. Otherwise the orbit stops,
            // the graphics still held here are released and the items are removed.
            if (!session.IsCurrent)
                return;
            orbit?.StopOrbit();
            session.GraphicManager.ReleaseGraphic(propellerGraphic);
            session.GraphicManager.ReleaseGraphic(loadGraphic);
            run.RemoveItems();
        }
    }

    /// <summary>
    /// Starts silently and rises within 0.25 seconds to the general effect volume times that of the
    /// clip. Without audio data the rented source just stays silent.
    /// </summary>
    private void FadeIn(AudioSource source)
    {
        if (m_audio is null)
            return;

        source.Clip = m_audio.Clip;
        source.Volume = 0f;
        source.Pitch = m_audio.Pitch;
        source.Loop = true;
        source.Play();
        source.JTVolume(SfxPlayer.Instance.GetVolume() * m_audio.Volume, 0.25f);
    }

    private OrbitBehaviour BeginOrbit(ComboRun run, Transform propeller, Transform load)
    {
        OrbitBehaviour orbit = PrefabPool.Rent(OrbitBehaviour.Template).GetReference<OrbitBehaviour>()!;
        orbit.Transform.Position = run.Session.BoardViewManager.GetSlotWorldPosition(run.Cell2);
        orbit.SeparationReductionPercentage = m_orbitSeparationReduction;
        int width = run.Session.Level.Width;
        // The side depends on the columns of the two cells. On a board 9 wide, a swap from cell 40
        // to 39 goes from column 4 to 3 and gives -X; a swap to the right or within a column gives
        // +X. The many loops keep the orbit going until StopOrbit is called.
        orbit.OrbitAsync(propeller, load, OrbitLoops, m_orbitSpeed, run.Cell2 % width < run.Cell1 % width ? -Vector3.UnitX : Vector3.UnitX).Forget();
        return orbit;
    }

    /// <summary>
    /// The propeller gets the hit range of its load, but does no landing damage itself, since Fire
    /// does that at the target.
    /// </summary>
    private Promise Launch(ComboRun run, TData data, GraphicHandle graphic) =>
        run.Session.GetSystem<MatchPropellerComponentManager>()!.UsePropellerAsync(
            run.Cell2, new MatchPropellerData(RangeParameters.Manhattan_0_1, GetHitRange(data)), BoosterTriggerType.Input, graphic,
            new PropellerOptions
            {
                IsCombo = true,
                SpeedMultiplier = m_propellerFlightSpeed,
                ScaleMultiplier = m_propellerScale,
                ApplyLandingDamage = false,
                SourceIndices = run.Cells,
            });

    /// <summary>
    /// Sets the shadow from the progress of the flight in each frame. With the default curve a
    /// progress of 0.15 gives 0.5, from 0.3 to 0.8 it stays at 1, and at 0.9 it is back at 0.5. The
    /// loop ends with the flight or when NextFrameAsync returns false.
    /// </summary>
    private async Promise FollowAsync(GameSession session, Promise flight, MatchPropellerBehaviour propeller, ShadowController shadow)
    {
        shadow.SceneObject.SetActive(true);
        shadow.SetTarget(shadow.Transform.Parent!);
        for (bool goesOn = true; goesOn && !flight.GetAwaiter().IsCompleted;)
        {
            shadow.Percentage = m_shadowOverLifetimeCurve.Evaluate(propeller.Progress);
            goesOn = await session.NextFrameAsync();
        }

        if (await session.WaitAsync(flight))
            shadow.SceneObject.SetActive(false);
    }
}
