/*
 * Flies a picture of the goal's item from a place to the goal's icon. Start makes the flying
 * object, and OnUpdate moves it until the time is up, then counts the item at the goal, calls back
 * and destroys the object. The icon's position is read every frame, so the flight still ends there
 * if it moves.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>Carries an item from the board to its goal in an arc.</summary>
internal sealed class ItemFlight : Component
{
    private const float Seconds = 0.5f;

    /// <summary>How far the arc swings to the side, as a share of the way.</summary>
    private const float Swing = 0.35f;

    private static readonly KeyEase s_ease = new(-0.6f, 1.6f);

    private GoalPlate m_goal = null!;
    private Action m_arrived = null!;
    private Vector3 m_start;
    private float m_time;

    public static void Start(Vector3 place, GoalPlate goal, Action arrived)
    {
        SceneObject flyer = new("Flight");
        flyer.AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = goal.Kind.Sprite;
            r.SortingLayer = GameLayers.MainCanvas;
            r.SortingOrder = 1;
        });
        flyer.Transform.Position = place;
        flyer.AddComponent<ItemFlight>(f => (f.m_start, f.m_goal, f.m_arrived) = (place, goal, arrived));
    }

    protected override void OnUpdate()
    {
        m_time += EngineHost.Current.Clock.DeltaTime;
        if (m_time >= Seconds)
        {
            // The goal counts first, so the callback already finds its new state.
            m_goal.Collect();
            m_arrived();
            SceneObject.Destroy();
            return;
        }

        float share = s_ease.Evaluate(m_time / Seconds);
        Vector3 end = m_goal.Icon.Transform.Position;
        Vector3 way = end - m_start;
        // The way turned by a right angle; the sign makes flights to an upper goal bow upward from
        // either side.
        Vector3 side = new Vector3(way.Y, -way.X, 0f) * (m_start.X < end.X ? -Swing : Swing);
        // The last factor is 0 at both ends and 0.5 halfway, where the item is 0.35 * 0.5 = 0.175
        // of the way off the straight line.
        Transform.Position = m_start + (way * share) + (side * (4f * share * (1f - share) / 2f));
        Transform.LocalScale = Vector3.Lerp(Vector3.One, m_goal.Icon.Transform.LossyScale * 128f, share);
    }
}
