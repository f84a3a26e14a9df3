using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <content>What the kinds of power-ups do their work with.</content>
public abstract partial class PowerUpDefinition
{
    private const int PathSampleCount = 64;

    /// <summary>The way in cells at which a flight bows by its largest detour; at one cell it bows by its smallest.</summary>
    private const float LongFlight = 11f;

    private readonly List<TweenHandle> m_motions = [];

    /// <summary>How far a flight bows. Longer and shorter ones go beyond the limits.</summary>
    protected static float GetDetour(Vector3 from, Vector3 to, float min, float max) =>
        min + ((max - min) * (Vector3.Distance(from, to) - 1f) / (LongFlight - 1f));

    /// <param name="axis">With (0, 0, -1) it bows to the left of its way.</param>
    protected static TweenPathData GetPath(Vector3 from, Vector3 to, float detour, Vector3 axis)
    {
        using UList<Vector3> points = PathGenerator.GeneratePathBezier(from, to, detour, axis, Allocator.Temp, PathSampleCount);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }

    /// <summary>The particle systems of an object of the scene and of its children.</summary>
    protected static ParticleSystem[] GetParticles(AssetPointerSO pointer)
    {
        List<ParticleSystem> systems = [];
        pointer.GetValue<ParticleSystem>().SceneObject.GetComponentsInChildren(systems);
        return [.. systems];
    }

    protected static void Burst(ParticleSystem[] systems, Vector3 position)
    {
        foreach (ParticleSystem system in systems)
            system.BurstAt(position, random: true);
    }

    protected static void Face(SkeletalAnimatorHelper puppet, bool isMirrored)
    {
        Transform skeleton = puppet.Renderer.Transform;
        skeleton.LocalScale = skeleton.LocalScale with { X = MathF.CopySign(skeleton.LocalScale.X, isMirrored ? -1f : 1f) };
    }

    /// <summary>Lets the next fixed step handle a tap, unless the power-up has been put back by then.</summary>
    protected void QueueClick(int slot, Action<int> handle) => HandleClickAsync(slot, handle).Forget();

    /// <summary>While a tutorial runs, only the slots that it leaves open can be chosen.</summary>
    protected bool IsAllowed(int slot) =>
        Session.TutorialManager.IsTutorialCompleted() || (slot >= 0 && Session.InputManager.IsSlotInputEnabled(slot));

    /// <summary>Whether a hit would break anything there. A tool is not to be wasted.</summary>
    protected bool HasDamageableItem(int slot) => Session.GetSystem<BombDamageDealer>()!.CanHurt(slot);

    /// <summary>Acts, and clears the screen at once.</summary>
    protected void TakeTarget()
    {
        OnActionExecuted();
        SendStateChange(isEnabled: false, isInstant: true);
    }

    protected void SendSound() => Session.EventManager.SendEvent(new PowerUpSoundEvent(this));

    protected void AnnounceDamage(int slot) => Session.EventManager.SendEvent(new PowerUpBoardDamageEvent(slot, default));

    /// <summary>Deals one hit to the whole range at once.</summary>
    protected void Damage(int slot, RangeParameters range) => Damage(slot, range, new BlastOptions());

    /// <inheritdoc cref="Damage(int, RangeParameters)"/>
    protected void Damage(int slot, RangeParameters range, BlastOptions options) =>
        Session.GetSystem<BombDamageDealer>()!
            .ApplyBombDamage(slot, range, damage: 1, bombItem: default, delayPerSlot: 0f, options with { DelayFallAfterDestroy = true })
            .Forget();

    protected CachedIndexIterator GetCells(int slot, RangeParameters range) =>
        IndexIterationUtility.GetIterator(slot, range, Session.Level.Width, Session.Level.Height);

    protected Vector3 GetPosition(int slot) => Session.BoardViewManager.GetSlotWorldPosition(slot);

    /// <summary>Ends the tween with the session: what it moves may serve the next one.</summary>
    protected TweenHandle Track(TweenHandle tween)
    {
        m_motions.RemoveAll(static motion => !motion.IsValid);
        m_motions.Add(tween);
        return tween;
    }

    /// <summary>Moves an object of the world along a path, which is freed afterwards.</summary>
    protected TweenHandle Fly(Transform node, TweenPathData path, float seconds, JTEase ease) =>
        Track(TweenPathUtility.JTPath(
            path, seconds, ease, new ContextParams(node),
            static (in cp, in _, _, current) => ((Transform)cp.Context1!).Position = current.ToVector3(),
            start: 0f, end: 1f, disposePathOnKill: true));

    /// <inheritdoc cref="GameSession.WaitAsync(float)"/>
    protected SessionWait WaitAsync(float seconds) => Session.WaitAsync(seconds);

    /// <inheritdoc cref="GameSession.WaitAsync(TweenHandle)"/>
    protected SessionWait WaitAsync(TweenHandle tween) => Session.WaitAsync(tween);

    /// <inheritdoc cref="GameSession.WaitForStepAsync"/>
    protected SessionWait WaitForStep(float seconds) => Session.WaitForStepAsync(TimeUtility.SecToMs(seconds));

    private async Promise HandleClickAsync(int slot, Action<int> handle)
    {
        GameSession session = Session;
        if (!await session.WaitForStepAsync() || !IsTargeting)
            return;
        handle(slot);
        session.EventManager.SendEvent(new PowerUpSlotClickEvent(slot));
    }

    private void StopMotions()
    {
        TweenHandle[] motions = [.. m_motions];
        m_motions.Clear();
        foreach (TweenHandle motion in motions)
            motion.Kill();
    }
}
