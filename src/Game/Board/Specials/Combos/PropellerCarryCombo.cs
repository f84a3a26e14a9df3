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
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials.Combos;

/// <summary>A propeller carries another piece to where that hits most.</summary>
/// <typeparam name="TData">The record of the other piece.</typeparam>
/// <typeparam name="TView">What the other piece looks like.</typeparam>
public abstract class PropellerCarryCombo<TData, TView> : SpecialPieceCombo
    where TData : unmanaged, IComponentData
    where TView : Component, ISorting
{
    private const int OrbitOrder = 15;

    /// <summary>How far the two part, in cells.</summary>
    private const float Separation = 0.55f;

    [Designer(Min = 0)]
    public float OrbitSpeed { get; set; } = 1f;

    /// <summary>The seconds for which the two circle each other before they take off.</summary>
    [Designer(Min = 0)]
    public float IdleOrbitDuration { get; set; } = 0.35f;

    [Designer(Min = 0.01)]
    public float PropellerFlightSpeed { get; set; } = 1f;

    [Designer(Min = 0.01)]
    public float PropellerScale { get; set; } = 1.1f;

    /// <summary>How high the other piece seems to be, over the flight.</summary>
    [Designer]
    public Curve ShadowOverLifetimeCurve { get; set; } = Curve.Linear((0f, 0f), (0.3f, 1f), (0.8f, 1f), (1f, 0f));

    /// <summary>Heard from the start of the orbit to the landing.</summary>
    [Designer]
    public AudioData? Audio { get; set; }

    public override float GetPotentialHitScore(GameSession session, Item item1, Item item2)
    {
        ComboRun.FindComponent(session, item1, item2, out TData data);
        RangeParameters range = GetHitRange(data);
        using PropellerState state = PropellerSolver.GetState(session, Allocator.Temp, range, isCombo: true);
        using PropellerSolution solution = PropellerSolver.Solve(state, session.Level.Width, session.Level.Height, range, propellerIndex: -1);
        return solution.IsValid ? solution.State.Score : 0f;
    }

    protected override async Promise PlayAsync(ComboRun run)
    {
        using DisposableAudioSource token = SfxPlayer.Instance.RentSource(out AudioSource source);
        FadeIn(source);
        GameSession session = run.Session;
        Item propellerItem = run.Find<MatchPropellerData>(out Item loadItem);
        TData data = session.ItemManager.GetComponent<TData>(loadItem).Value;
        MatchPropellerBehaviour propeller = run.TakeView<MatchPropellerBehaviour>(propellerItem, out GraphicHandle propellerGraphic);
        TView load = run.TakeView<TView>(loadItem, out GraphicHandle loadGraphic);
        OrbitBehaviour orbit = BeginOrbit(run, propeller, load);
        await Promise.Wait(IdleOrbitDuration);
        if (!session.IsCurrent)
            return;
        run.RemoveItems();
        await FlyAsync(run, data, propeller, propellerGraphic, orbit, GetShadow(load));
        if (!session.IsCurrent)
            return;
        orbit.Stop();
        GetShadow(load).SceneObject.SetActive(false);
        int target = propeller.CurrentTargetCell;
        load.Transform.Position = session.BoardViewManager.GetSlotWorldPosition(target);
        run.AnnounceDamage(target);
        Fire(run, target, data, loadGraphic);
        await source.JTVolume(0f, 0.2f);
    }

    /// <summary>The piece leaves the board.</summary>
    protected virtual void OnLifted(TView view)
    {
    }

    /// <summary>What the piece hits where it comes down.</summary>
    protected abstract RangeParameters GetHitRange(TData data);

    protected abstract ShadowController GetShadow(TView view);

    /// <summary>The piece has been brought to the target. Its graphic is to be released.</summary>
    protected abstract void Fire(ComboRun run, int target, TData data, GraphicHandle graphic);

    private void FadeIn(AudioSource source)
    {
        if (Audio is null)
            return;
        (source.Clip, source.Volume, source.Pitch, source.Loop) = (Audio.Clip, 0f, Audio.Pitch, true);
        source.Play();
        source.JTVolume(SfxPlayer.Instance.GetVolume() * Audio.Volume, 0.25f);
    }

    private OrbitBehaviour BeginOrbit(ComboRun run, MatchPropellerBehaviour propeller, TView load)
    {
        OnLifted(load);
        PoolObject instance = PrefabPool.Rent(OrbitBehaviour.Template);
        instance.Transform.Position = run.Session.BoardViewManager.GetSlotWorldPosition(run.Cell2);
        OrbitBehaviour orbit = instance.GetReference<OrbitBehaviour>()!;
        int width = run.Session.Level.Width;
        int way = Math.Sign((run.Cell2 % width) - (run.Cell1 % width));
        propeller.SetSorting(SortingUtility.BoardEffect, OrbitOrder);
        orbit.Begin(
            propeller.PositionTransform, load.Transform, load, OrbitOrder, Vector3.UnitX * (Separation * (way == 0 ? 1 : way)), OrbitSpeed);
        return orbit;
    }

    private async Promise FlyAsync(
        ComboRun run, TData data, MatchPropellerBehaviour propeller, GraphicHandle graphic, OrbitBehaviour orbit, ShadowController shadow)
    {
        GameSession session = run.Session;
        propeller.PositionTransform = propeller.ScaleTransform = orbit.Transform;
        Promise flight = session.GetSystem<MatchPropellerComponentManager>()!.UsePropellerAsync(
            run.Cell2, new MatchPropellerData(RangeParameters.Manhattan_0_1, GetHitRange(data)), BoosterTriggerType.Input, graphic,
            new PropellerOptions
            {
                IsCombo = true, SpeedMultiplier = PropellerFlightSpeed, ScaleMultiplier = PropellerScale, ApplyLandingDamage = false, SourceIndices = run.Cells,
            }).Preserve();
        shadow.SceneObject.SetActive(true);
        shadow.SetTarget(shadow.Transform.Parent!);
        while (session.IsCurrent && !flight.GetAwaiter().IsCompleted)
        {
            shadow.Percentage = ShadowOverLifetimeCurve.Evaluate(propeller.Progress);
            await Promise.NextFrame();
        }

        await flight;
    }
}
