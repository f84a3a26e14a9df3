/*
 * Builds and flies the glowing star that stands for one leftover move. The pool template calls
 * Build on a new root and stores the component in CustomReference, from which RemainingMoveReward
 * takes it after renting. The renter calls Fly, waits for the tween it returns, then calls Vanish,
 * which hides the star and books the return to the pool.
 */
using System.Numerics;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>Carries a move that is left from its counter to the board.</summary>
public sealed class MoveFairy : Component
{
    /// <summary>The instances refer to their fairy.</summary>
    [BoardPool(capacity: 8)]
    public static readonly PoolTemplate Template = new("move_fairy", PrefabPool.NeverReturn, static root =>
    {
        MoveFairy fairy = root.SceneObject.AddComponent<MoveFairy>();
        fairy.Build(EngineHost.Current.Assets);
        root.CustomReference = fairy;
    });

    /// <summary>
    /// Serves both as the trail's life and as the delay in Vanish, so the last stretch of trail
    /// fades before the pool takes over.
    /// </summary>
    private const float TrailSeconds = 0.3f;

    /// <summary>How far its way bows, in cells.</summary>
    private const float Detour = 0.3f;

    private static readonly Color s_gold = Color.FromHex("#ffd84a");
    private static readonly Material s_trailMaterial = new(Shaders.Trail);

    private SceneObject m_head = null!;
    private ParticleSystem m_sparks = null!;
    private TweenHandle m_flight;

    /// <summary>Ends when the fairy has arrived or has been called back.</summary>
    public TweenHandle Fly(Vector3 from, Vector3 to, float duration)
    {
        Transform.Position = from;
        // A rented fairy may have flown before, and Vanish left its head switched off.
        m_head.SetActive(true);
        m_sparks.Play();
        // The handle is kept as well as returned, so that OnDisabled can stop a flight the caller
        // is still waiting for.
        return m_flight = Transform.JTPathSimple(PathGenerator.GeneratePathBezierArray(from, to, Detour, -Vector3.UnitZ), duration, JTEase.OutQuad);
    }

    /// <summary>It goes back to its pool when its trail has faded.</summary>
    public void Vanish()
    {
        // Only the head is hidden. Trail and sparks hang on the root, which must stay active until
        // they have faded.
        m_head.SetActive(false);
        m_sparks.Stop();
        SceneObject.GetComponent<PoolObject>()!.Release(TrailSeconds);
    }

    /// <summary>
    /// Otherwise the old tween could go on moving a fairy that the pool has already given to its
    /// next renter.
    /// </summary>
    protected override void OnDisabled() => m_flight.Kill();

    private void Build(AssetStore assets)
    {
        SceneObject.AddComponent<SortingGroup>(BoardOrder.Fairy.ApplyTo);
        m_head = new SceneObject("head", Transform);
        Sprite light = assets.Get<Sprite>("board/circle_soft");
        Transform glow = SpecialPieces.AddSprite("glow", m_head.Transform, light, size: 1.5f, order: 1);
        glow.SceneObject.GetComponent<SpriteMeshRenderer>()!.Color = s_gold;
        SpecialPieces.AddSprite("star", m_head.Transform, assets.Get<Sprite>("board/star_small"), size: 0.6f, order: 2);
        m_sparks = ParticleSystem.Add(new SceneObject("sparks", Transform), assets.Get<ParticleEffect>("effects/fairy"), sortingOrder: 3);
        SceneObject.AddComponent<TrailEmitter>(trail =>
        {
            trail.Material = s_trailMaterial;
            trail.Color = s_gold;
            trail.Width = 0.45f;
            trail.Life = TrailSeconds;
            trail.MinVertexDistance = 0.05f;
            trail.WidthOverLength = Curve.Linear((0f, 1f), (1f, 0f));
            trail.ColorOverLength = new Gradient([], [(0f, 0.9f), (1f, 0f)]);
        });
    }
}
