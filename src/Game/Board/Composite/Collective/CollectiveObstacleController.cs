/*
 * Runs boxes of pieces from the first drawing to the burst. When the board is initialized, the
 * items are grouped and the boxes drawn. TakeOut then swaps a hit piece for a placeholder and
 * sends its graphic through a hop, a flight and a shrink, while the box either shakes or, when
 * empty, bursts. The graphic outlives its place in the box, so CollectGoal and OnItemMovedToGoal
 * must see to its release and to the end of its GoalFlight.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Composite;

/// <summary>Each hit lets a piece hop out of its box and fly to the goal. The box bursts when it is empty.</summary>
public sealed class CollectiveObstacleController :
    SlotGroupController<CollectiveObstacleController, CollectiveIGroup>,
    IEventHandler<InitializeBoardEvent>
{
    /// <summary>
    /// The bound for the random index that picks a remaining piece's reaction.
    /// </summary>
    private const int ActionCount = 5;
    private const float WidestHop = 0.45f;
    private const float HopDetour = 0.5f;
    private const float HopScale = 0.9f;
    private const float HopSeconds = 0.35f;
    private const float WidestDetour = 0.75f;
    private const float FlightSeconds = 0.65f;
    private const float ShrinkSeconds = 0.2f;

    private static readonly int s_index = AnimatorHash.Of("index");
    private static readonly int s_action = AnimatorHash.Of("action");
    private static readonly int s_collect = AnimatorHash.Of("collect");

    [Designer]
    private RuleTile m_ruleTile = null!;

    [Designer]
    private Layer m_layer;

    /// <summary>Stands in each cell of a box.</summary>
    [Designer]
    private PoolTemplate m_pegObject = null!;

    /// <summary>In cells.</summary>
    [Designer(Min = 0)]
    private float m_shakeStrength;

    /// <summary>The seconds of each move of a shake.</summary>
    [Designer(Min = 0)]
    private float m_shakeDuration;

    /// <summary>Played when a piece reaches its goal.</summary>
    [Designer]
    private AudioClip? m_collectAudioClip;

    /// <summary>Played when a piece is taken.</summary>
    [Designer]
    private AudioClip? m_breakAudioClip;

    // Data may set these, but nothing depends on them.
    [Designer]
    private ItemTemplate? m_obstacleTemplate;

    [Designer]
    private float m_shakePeriod;

    [Designer]
    private JTEase m_shakeStrengthEase;

    [Designer]
    private JTEase m_shakeFrequencyEase;

    [PublicAPI]
    public ItemTemplate? ObstacleTemplate => m_obstacleTemplate;

    [PublicAPI]
    public float ShakePeriod => m_shakePeriod;

    [PublicAPI]
    public JTEase ShakeStrengthEase => m_shakeStrengthEase;

    [PublicAPI]
    public JTEase ShakeFrequencyEase => m_shakeFrequencyEase;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // Groups must exist before the loop below can draw them.
        InitializeGroups();
        foreach (CollectiveIGroup box in Groups)
            box.Draw(m_ruleTile, m_layer, m_pegObject);
    }

    /// <summary>The cells open in the next step, when the hit that emptied the box is over.</summary>
    public void DestroyGroup(CollectiveIGroup box)
    {
        // Removal waits for the fixed loop, so a second call may come first. The flag keeps the
        // burst and the removal from happening twice.
        if (box.IsGoing)
            return;
        box.IsGoing = true;
        PlayBurst(box);
        Session.FixedLoop.RunDelayed(0, box, Remove);
    }

    protected override CollectiveIGroup CreateGroup(Item first) => new(Session, first.Chain);

    protected override void TakeOut(Item item, CollectiveIGroup group)
    {
        // The graphic is detached first, so that it can fly on its own and IsEmpty below already
        // counts this piece as gone.
        GraphicHandle graphic = ReplaceByPlaceholder(item, group);
        Session.AudioManager.QueueAudio(m_breakAudioClip);
        CollectGoal(graphic, group.Chain);
        if (group.IsEmpty)
        {
            // An emptied box has no pieces left to react and is about to go, so it skips the
            // shake.
            DestroyGroup(group);
            return;
        }

        foreach (Item other in group.Items)
        {
            if (!ObstacleGraphics.TryGet(other, out SkeletalAnimatorHelper? piece))
                continue;
            // The index is set before the trigger, so the animator has the new choice when it
            // reacts. Pieces without an animated look are passed over and use up no random number.
            piece.Animator.SetInt(s_index, Session.Random.GetInt(0, ActionCount));
            piece.Animator.SetTrigger(s_action);
        }

        group.Shake(m_shakeStrength, m_shakeDuration);
    }

    private static TweenPathData GetPath(Vector3 start, Vector3 end, float detour, int sampleCount)
    {
        using UList<Vector3> points = PathGenerator.GeneratePath(start, end, detour, -Vector3.UnitZ, Allocator.Temp, useCatmullRom: false, sampleCount);
        return new TweenPathData(points, TweenPathDurationMode.DistanceBased);
    }

    /// <summary>The tweens are the graphic's, so they end with it and nothing follows them after the session.</summary>
    private void CollectGoal(GraphicHandle graphic, int chain)
    {
        GraphicManager graphics = Session.GraphicManager;
        // The flight is disposed at once if there is nothing to animate, otherwise when the piece
        // arrives. A new way out of this method has to dispose it too.
        GoalFlight flight = new(Session, chain);
        if (!ObstacleGraphics.TryGet(graphic, out SkeletalAnimatorHelper? piece))
        {
            graphics.ReleaseGraphic(graphic);
            flight.Dispose();
            return;
        }

        piece.Animator.SetTrigger(s_collect);
        Vector3 start = piece.Transform.Position;
        // The hop goes sideways by at most 0.45. This draw and the next come from the session's
        // generator, so changing their number or order changes what later callers draw.
        Vector3 hopEnd = start + (Vector3.UnitX * Session.Random.GetFloat(-WidestHop, WidestHop));
        float detour = Session.Random.GetFloat(-WidestDetour, WidestDetour);
        // The goal's place is read once, before the hop. A goal that moves afterwards isn't
        // followed.
        Vector3 target = GetGoalPosition(chain);
        graphics.Lock(graphic);
        // The piece starts at 0.9 of its size and is back at full size when the hop ends.
        graphics.SetScale(graphic, new Vector2(HopScale));
        graphics.AnimateScale(graphic, Vector2.One, HopSeconds, JTEase.Linear);
        // The bend changes sign with the hop's direction: an offset of -0.3 or 0 takes 0.5, one of
        // 0.2 takes -0.5. The flight begins in the hop's completion, from the hop's end, so the
        // piece arrives after 0.35 + 0.65 = 1 second.
        Follow(GetPath(start, hopEnd, hopEnd.X <= start.X ? HopDetour : -HopDetour, sampleCount: 32), HopSeconds, () =>
            Follow(GetPath(hopEnd, target, detour, sampleCount: 64), FlightSeconds, () => OnItemMovedToGoal(flight, graphic)));

        // Storing the tween on the graphic ties it to the graphic's life. Hop and flight can share
        // the one handle because they never run at the same time.
        void Follow(TweenPathData path, float seconds, Action then) =>
            graphics.GetGraphic(graphic).CustomTweenHandle = piece.Transform.JTPath(path, seconds).OnCompleted(then, static then => then());
    }

    private void OnItemMovedToGoal(GoalFlight flight, GraphicHandle graphic)
    {
        // The graphic must last until it has shrunk, so its release waits for the tween. The
        // flight ends right on arrival, 0.2 seconds earlier.
        Session.GraphicManager.AnimateScale(graphic, Vector2.Zero, ShrinkSeconds, JTEase.Linear)
            .OnCompleted(Session.GraphicManager, graphics => graphics.ReleaseGraphic(graphic));
        Session.AudioManager.QueueAudio(m_collectAudioClip);
        flight.Dispose();
    }
}
