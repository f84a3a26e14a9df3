/*
 * Places one piece of scenery over the background and keeps it moving. Add builds two nested
 * objects: the outer one carries the place, the scale, the optional animator and this component,
 * while the inner one, "body", shows the sprite, so that motions of the body do not disturb the
 * drift. Each frame the outer object drifts sideways, and a touch on the sprite fires the
 * animator's trigger.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A <see cref="SceneryPiece"/> in its place on the background.</summary>
internal sealed class Scenery : Component
{
    private static readonly int s_tap = AnimatorHash.Of("tap");

    private SpriteRenderer m_renderer = null!;
    private Animator? m_animator;

    /// <summary>Units a second.</summary>
    private float m_drift;

    /// <summary>From the middle of the background to where nothing of the piece is seen any more.</summary>
    private float m_reach;

    /// <param name="material">Shared with the background, so that both change their colours together.</param>
    public static void Add(Transform background, Sprite picture, SceneryPiece piece, Material material, int order)
    {
        SceneObject root = new(piece.Sprite.Name, background);
        // Pixels count down from the top left corner, units up from the middle. In a picture of
        // 200 by 100 pixels at 100 a unit, (150, 25) gives (0.5, -0.25) and, with Y turned over,
        // (0.5, 0.25).
        Vector2 place = (piece.Place - (picture.PixelRect.Size / 2f)) / picture.PixelsPerUnit;
        root.Transform.LocalPosition = new Vector3(place.X, -place.Y, 0f);
        root.Transform.LocalScale = new Vector3(piece.Scale, piece.Scale, 1f);
        SpriteRenderer renderer = new SceneObject("body", root.Transform).AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = piece.Sprite;
            r.Color = piece.Color;
            r.Material = material;
            r.SortingOrder = order;
        });
        Animator? animator = piece.Motions is null ? null : root.AddComponent<Animator>(a => a.Controller = piece.Motions);
        root.AddComponent<Scenery>(s =>
        {
            s.m_renderer = renderer;
            s.m_animator = animator;
            s.m_drift = piece.Drift / picture.PixelsPerUnit;
            // Half of both widths together: a picture 10 units wide and a sprite 2 wide at scale
            // 0.5 give 5.5.
            s.m_reach = (picture.Size.X + (piece.Sprite.Size.X * piece.Scale)) / 2f;
        });
    }

    protected override void OnUpdate()
    {
        if (m_drift != 0f)
            Float();
        if (m_animator?.HasParameter(s_tap, AnimatorParameterType.Trigger) == true && IsTouched())
            m_animator.SetTrigger(s_tap);
    }

    private void Float()
    {
        Vector3 place = Transform.LocalPosition;
        place.X += m_drift * EngineHost.Current.Clock.DeltaTime;
        // The sign is compared too, because the piece is still beyond its reach just after it
        // changes sides and would otherwise jump back in the next frame.
        if (Math.Abs(place.X) > m_reach && Math.Sign(place.X) == Math.Sign(m_drift))
            place.X = -place.X;
        Transform.LocalPosition = place;
    }

    private bool IsTouched()
    {
        InputState input = EngineHost.Current.Input;
        if (!input.PointerWentDown || EngineHost.Current.Ui.Find(input.PointerPosition) is not null)
            return false;
        // Going into the body's own space takes in drift, scale and animation, so the sprite's
        // unscaled rectangle can be tested.
        Vector3 point = m_renderer.Transform.ToLocalPoint(BoardScene.Container.Resolve<Camera>().PixelToWorld(input.PointerPosition));
        return m_renderer.Sprite!.LocalRect.Contains(new Vector2(point.X, point.Y));
    }
}
