/*
 * Builds the object tree of a rocket in code: a body, two halves with flame and trail, a blast and
 * an animator. Each pool template runs the callback in MakeTemplate, which adds the behaviour,
 * loads the look for its orientation and stores the behaviour as the root's custom reference.
 * Build fills the fields that the rest of the class animates.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <content>What a rocket is built of.</content>
public sealed partial class MatchRocketBehaviour
{
    /// <summary>The instances refer to their behaviour.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate HorizontalTemplate = MakeTemplate("rocket_horizontal", angle: 0f);

    /// <inheritdoc cref="HorizontalTemplate"/>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate VerticalTemplate = MakeTemplate("rocket_vertical", angle: 90f);

    /// <summary>In cells.</summary>
    private const float FlameLength = 2f;

    private static PoolTemplate MakeTemplate(string name, float angle) => new(name, PrefabPool.NeverReturn, root =>
    {
        MatchRocketBehaviour rocket = root.SceneObject.AddComponent<MatchRocketBehaviour>();
        rocket.Build(EngineHost.Current.Assets.Get<MatchRocketLook>("look/" + name), angle);
        root.CustomReference = rocket;
    });

    private void Build(MatchRocketLook look, float angle)
    {
        // Set before the halves are added, because AddHalf reads the flame and the trail from it.
        m_look = look;
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        m_defaultRoot = new SceneObject("body", Transform);
        SpecialPieces.AddSprite("picture", m_defaultRoot.Transform, look.Body);
        ShadowController = ShadowController.Add(Transform, look.Body);
        m_half1 = AddHalf(look.Half1, angle);
        // The second half flies the opposite way, so its wake points to 180 degrees for a
        // horizontal rocket and to 270 for a vertical one.
        m_half2 = AddHalf(look.Half2, angle + 180f);
        m_blast = ParticleSystem.Add(new SceneObject("blast", Transform), look.Blast, sortingOrder: 3);
        m_animator = SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
    }

    /// <param name="angle">Where it flies.</param>
    private Half AddHalf(Sprite sprite, float angle)
    {
        Transform half = new SceneObject(sprite.Name, Transform).Transform;
        SpecialPieces.AddSprite("picture", half, sprite, order: 2);
        Transform wake = new SceneObject("wake", half).Transform;
        // Turns the wake alone, not the half's picture. The flame points left, so at 0 degrees it
        // trails behind a half that flies right.
        wake.LocalRotation = Rotations.FromDegrees(angle);
        SpecialPieces.AddSprite("flame", wake, m_look.Flame, FlameLength, order: 1);
        return new Half(half, ParticleSystem.Add(wake.SceneObject, m_look.Trail));
    }
}
