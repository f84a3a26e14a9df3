/*
 * Builds the scene objects of a pooled propeller, which the rest of the class then moves and
 * plays. Position holds scale, scale holds lean and lean holds the body, so travel, height and
 * tilt can be set independently. Whatever must not follow one of these motions hangs further up
 * the chain.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <content>What a propeller is built of.</content>
public sealed partial class MatchPropellerBehaviour
{
    /// <summary>The instances refer to their behaviour.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new("propeller", PrefabPool.NeverReturn, static root =>
    {
        MatchPropellerBehaviour propeller = root.SceneObject.AddComponent<MatchPropellerBehaviour>();
        propeller.Build(EngineHost.Current.Assets.Get<MatchPropellerLook>("look/propeller"));
        root.CustomReference = propeller;
    });

    private void Build(MatchPropellerLook look)
    {
        // Kept because the flight reads its settings and feedback from the look later.
        m_look = look;
        m_sortingGroup = SceneObject.AddComponent<SortingGroup>();
        m_positionTransform = new SceneObject("position", Transform).Transform;
        m_scaleTransform = new SceneObject("scale", m_positionTransform).Transform;
        m_leanTransform = new SceneObject("lean", m_scaleTransform).Transform;
        Transform body = new SceneObject("body", m_leanTransform).Transform;
        SpecialPieces.AddSprite("picture", body, look.Body, order: 3);
        // Beside the lean node, not under it: the shadow grows with the height but doesn't tilt
        // with the body.
        m_shadow = ShadowController.Add(m_scaleTransform, look.Body);
        SpecialPieces.SortWithItsLike(m_shadow.SceneObject, BoardOrder.PropellerShadow);
        // Flight particles and trail follow the way without being scaled by the height.
        m_flight = ParticleSystem.Add(new SceneObject("flight", m_positionTransform), look.Flight, sortingOrder: 1);
        m_trail = SpecialPieces.AddTrail(m_positionTransform, BoardOrder.PropellerTrail, trail =>
        {
            trail.Color = look.TrailColor;
            trail.Width = 0.55f;
            trail.Life = 0.28f;
            trail.MinVertexDistance = 0.05f;
            // Narrows to a tenth, from 0.55 to 0.055, while the opacity below fades from 0.55 to
            // 0.
            trail.WidthOverLength = Curve.Linear((0f, 1f), (1f, 0.1f));
            trail.ColorOverLength = new Gradient([], [(0f, 0.55f), (1f, 0f)]);
        });
        // Outside the position node, so the burst stays behind when the propeller flies off.
        m_takeOff = ParticleSystem.Add(new SceneObject("take_off", Transform), look.TakeOff);
        // Outside the scale node, which Explode shrinks to zero; beneath it the explosion would
        // vanish too.
        m_explosion = ParticleSystem.Add(new SceneObject("explosion", Transform), look.Explosion, sortingOrder: 4);
        m_animator = m_leanTransform.SceneObject.AddComponent<Animator>(animator => animator.Controller = look.Motions);
    }
}
