/*
 * Animates the small things of an area. Add sets up a still anchor for a PlacedLife and, beneath
 * it, one body per copy with its own renderer and mover. OnUpdate turns the clock into a position
 * within the round, from 0 to 1, and the kind's motion turns that into the body's rotation, scale,
 * place or alpha.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

/// <summary>Moves one <see cref="Life"/>. Its pose depends on the time alone, so it costs nothing while nobody sees it.</summary>
internal sealed class LifeMover : Component
{
    private const float WingBeatsPerSecond = 2.4f;

    private Life m_life = null!;
    private SpriteRenderer m_renderer = null!;
    private Vector3 m_travel;
    private float m_phase;

    public static void Add(Transform parent, PlacedLife placed, int sortingOrder)
    {
        Life life = placed.Kind;
        // Place, size and tilt belong to the anchor because the motions overwrite the body's own
        // transform.
        Transform anchor = new SceneObject(life.Name, parent).Transform;
        anchor.LocalPosition = new Vector3(placed.Place, 0f);
        anchor.LocalScale = new Vector3(life.Stretch * placed.Scale, 1f);
        anchor.LocalEulerAngles = new Vector3(0f, 0f, life.TiltDegrees);

        // Neighbours of one kind would otherwise move in step.
        float phase = MathF.Abs((placed.Place.X * 7.31f) + (placed.Place.Y * 3.17f));
        // The anchor's scale multiplies all travel, so a placed one is divided first: 6 at scale 2
        // is kept as 3. The kind's own travel grows with the scale.
        Vector2 travel = placed.Travel == Vector2.Zero ? life.Travel : placed.Travel / placed.Scale;
        for (int i = 0; i < life.Copies; i++)
        {
            SceneObject body = new("Body", anchor);
            SpriteRenderer renderer = body.AddComponent<SpriteRenderer>(r =>
            {
                r.Sprite = life.Sprite;
                r.Color = life.Color;
                r.SortingOrder = sortingOrder;
            });
            // Spreads the copies evenly: three of them run 0, 1/3 and 2/3 of a round ahead.
            float ownPhase = phase + ((float)i / life.Copies);
            body.AddComponent<LifeMover>(m =>
            {
                m.m_life = life;
                m.m_renderer = renderer;
                m.m_travel = new Vector3(travel, 0f);
                m.m_phase = ownPhase;
            });
        }
    }

    /// <summary>
    /// Poses at once, so nothing shows in a stale pose; the fields must be set by then.
    /// </summary>
    protected override void OnEnabled() => OnUpdate();

    protected override void OnUpdate()
    {
        double time = EngineHost.Current.Clock.Time;
        // Divided as double, so that long running times keep their fractions.
        float round = (float)(((time / m_life.Seconds) + m_phase) % 1.0);
        float wave = MathF.Sin(round * MathF.Tau);
        switch (m_life.Motion)
        {
            case LifeMotion.Sway:
                Turn(wave * m_life.SwayDegrees);
                break;
            case LifeMotion.Flutter:
                Turn(MathF.Cos(round * MathF.Tau) * m_life.SwayDegrees);
                // Width runs from 0.76 to 1, a quarter round behind the lean.
                Transform.LocalScale = new Vector3(0.88f + (0.12f * wave), 1f, 1f);
                break;
            case LifeMotion.Spin:
                Turn(round * 360f);
                break;
            case LifeMotion.Pulse:
                Fade(0.65f + (0.35f * wave));
                break;
            case LifeMotion.Flow:
                Flow(round);
                break;
            case LifeMotion.Puff:
                Flow(round);
                Transform.LocalScale = new Vector3(0.3f + (0.9f * round));
                break;
            case LifeMotion.Pace:
                Pace(round, height: 1f);
                break;
            case LifeMotion.Fly:
                // Wings beat by the clock, not the round, so Seconds doesn't change their pace.
                Pace(round, height: 0.7f + (0.3f * (float)Math.Sin(((time * WingBeatsPerSecond) + m_phase) * Math.Tau)));
                break;
        }
    }

    private void Turn(float degrees) => Transform.LocalEulerAngles = new Vector3(0f, 0f, degrees);

    /// <summary>
    /// Starts from the kind's alpha, so repeated fading doesn't add up.
    /// </summary>
    private void Fade(float share) => m_renderer.Color = m_life.Color with { A = m_life.Color.A * share };

    private void Flow(float round)
    {
        Transform.LocalPosition = m_travel * round;
        // Alpha is 0 at both ends, which hides the jump back to the start.
        Fade(MathF.Min(1f, 1.6f * MathF.Sin(round * MathF.PI)));
    }

    private void Pace(float round, float height)
    {
        (float pace, float way) = MathF.SinCos(round * MathF.Tau);
        // Goes from 0 at the start to the full travel at half a round, and back.
        Transform.LocalPosition = m_travel * ((1f - way) / 2f);
        Turn(MathF.Sin(round * MathF.Tau * 7f) * m_life.SwayDegrees);

        // It turns round while it almost stands.
        Transform.LocalScale = new Vector3(Math.Clamp(-pace * MathF.Sign(m_travel.X) * 16f, -1f, 1f), height, 1f);
    }
}
