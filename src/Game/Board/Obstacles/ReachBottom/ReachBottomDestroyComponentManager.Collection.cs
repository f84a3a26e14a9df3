/*
 * Flies a collected item from its cell to its goal counter. Animate takes what it needs from the
 * item, turns it into a GoalFlight and starts two tasks side by side: AnimateScale, which lets the
 * picture grow and shrink, and AnimatePath, which moves it and disposes of the flight at the end.
 * Both start after the same delay and share TweenDuration, so they end together. Meanwhile the
 * cell is held for a moment and the cascade is told when to go on.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

public sealed partial class ReachBottomDestroyComponentManager
{
    /// <summary>
    /// Path and pulse both wait this long, so the picture arrives 0.2 + 1.2 = 1.4 seconds after the
    /// collection starts.
    /// </summary>
    private const float TweenStartDelay = 0.2f;
    /// <summary>
    /// The point at which m_scaleUpEase is read, not itself the share of growth; a linear ease
    /// gives 0.5.
    /// </summary>
    private const float ScaleUpPercent = 0.5f;
    private const float TweenDuration = 1.2f;
    private const float CellHoldSeconds = 0.5f;

    /// <summary>Keeps those that fly together in one order.</summary>
    private const float DepthSpread = 0.1f;

    private static readonly int s_collected = AnimatorHash.Of("collected");
    private static readonly int s_fly = AnimatorHash.Of("Fly");

    /// <summary>Seconds from the start of a collection until the cascade looks at the board anew.</summary>
    [Designer(Min = 0)]
    private float m_gravityAdvanceDelay = 0.5f;

    /// <summary>Its value half way is the share of the pulse in which the item grows.</summary>
    [Designer]
    private EaseSelector m_scaleUpEase = EaseSelector.Default;

    [Designer]
    private float m_scaleMultiplier = 1.6f;

    /// <summary>How far the flight swings below its start, in cells.</summary>
    [Designer]
    private float m_flyAnimationDownAmount = 1f;

    /// <summary>How far it swings away from the counter.</summary>
    [Designer]
    private float m_flyAnimationDeviationAmount = 1.2f;

    /// <summary>Takes the item off the board at once. It counts when its picture has reached the counter.</summary>
    public void Animate(Item item, SkeletalAnimatorHelper puppet)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        // Handle, cell and chain are read first, because the code after GoalFlight.Collect works
        // with these and no longer with the item.
        GraphicHandle handle = graphics.GetOwnedHandle(item);
        int slot = item.Address.Slot;
        int chain = item.Chain;
        float lift = session.Random.GetFloat(-DepthSpread, DepthSpread);
        graphics.SetPosition(handle, graphics.GetPosition(handle) + new Vector3(0f, 0f, lift));
        EventManager.SendEvent(new ReachBottomDestroyBeforeCollectEvent(item));
        ReachBottomDestroy component = item.Template.GetComponent<ReachBottomDestroy>();
        session.AudioManager.QueueAudio(component.CollectSound);

        // Start and end share this depth, and the path's middle point takes it from the start, so
        // the flight stays in one plane.
        float depth = RandomCache.Next(-DepthSpread, DepthSpread);
        Vector3 start = session.BoardViewManager.GetSlotWorldPosition(slot, item.Address.Layer) with { Z = depth };
        Vector3 end = m_goalViewManager.GetPosition(session.WinConditionManager.GetItemIndex(chain)) with { Z = depth };
        puppet.Animator.SetBool(s_collected, true);
        puppet.Animator.SetTrigger(s_fly);
        GoalFlight flight = GoalFlight.Collect(session, item);
        BoardManager.AddFlags(slot, BoardFlags.DisableSlotFall, CellHoldSeconds).Forget();

        // A fall still moving the picture would pull against the flight, so its tween ends before
        // the new position is set.
        GraphicManager.KillTweenNoCallbacks(graphics.GetGraphic(handle).PositionTweenHandle);
        puppet.Transform.Position = start;
        // A share of 0.7 gives 0.84 seconds of growing and 0.36 of shrinking.
        AnimateScale(flight, JTNativeEaseFunctions.Evaluate(m_scaleUpEase, ScaleUpPercent)).Forget();
        graphics.SetSorting(handle, BoardOrder.FlyingPuppet);
        m_cascadeManager.ForceAdvanceState(TimeUtility.SecToMs(m_gravityAdvanceDelay));
        session.StabilityManager.AddInstability(this, TimeUtility.SecToMs(TweenDuration));
        AnimatePath(flight, puppet, component, chain, GenerateCatmullRoamPath(start, end)).Forget();
    }

    /// <summary>The flight takes a run-up: down, and away from the counter.</summary>
    public SimpleTweenPathData GenerateCatmullRoamPath(Vector3 start, Vector3 end)
    {
        // From X 2 to a counter at X 5 the default settings swing 1.2 to the left and 1 down. With
        // equal X the swing goes right.
        float sideways = start.X < end.X ? -m_flyAnimationDeviationAmount : m_flyAnimationDeviationAmount;
        return new SimpleTweenPathData(start, start + new Vector3(sideways, -m_flyAnimationDownAmount, 0f), end);
    }

    private async Promise AnimateScale(GoalFlight flight, float growingShare)
    {
        GraphicManager graphics = Session.GraphicManager;
        // Read before the first tween, so the picture returns to the scale it had and not to a
        // fixed one.
        Vector2 scale = graphics.GetGraphic(flight.Graphic).Scale;
        Vector2 grown = scale * m_scaleMultiplier;
        TweenHandle growing = graphics.AnimateScale(flight.Graphic, grown, TweenDuration * growingShare, JTEase.OutQuad);
        // The shrinking needs no delay of its own, as it starts when the growing ends. A wait that
        // fails leaves it out.
        if (await flight.WaitAsync(growing.SetDelay(TweenStartDelay)))
            await graphics.AnimateScale(flight.Graphic, scale, TweenDuration * (1f - growingShare), JTEase.OutQuad);
    }

    private async Promise AnimatePath(GoalFlight flight, SkeletalAnimatorHelper puppet, ReachBottomDestroy component, int chain, SimpleTweenPathData path)
    {
        GameSession session = Session;
        // The flight is disposed of however the wait ends, so a broken-off flight isn't left open.
        using (flight)
        {
            TweenHandle tween = puppet.Transform.JTPathSimple(path, TweenDuration, JTEase.InQuad).SetDelay(TweenStartDelay);
            // Stored where Animate looks for a running move, so the flight can be stopped in the
            // same way as a fall.
            session.GraphicManager.GetGraphic(flight.Graphic).PositionTweenHandle = tween;
            if (!await flight.WaitAsync(tween))
                return;
            // Clears the bool set in Animate, which would otherwise stay on in the puppet's
            // animator.
            puppet.Animator.SetBool(s_collected, false);
            session.WinConditionManager.GetOrAllocateIndex(chain, GoalFlags.None);
            session.AudioManager.QueueAudio(component.DestroySound);
        }
    }
}
