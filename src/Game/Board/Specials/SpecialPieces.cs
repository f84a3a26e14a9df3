using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Specials;

/// <summary>What the special pieces of the board and its larger obstacles are drawn with.</summary>
internal static class SpecialPieces
{
    private static readonly Material s_trailMaterial = new(Shaders.Trail);

    /// <param name="size">Of the longer side, in cells.</param>
    public static Transform AddSprite(string name, Transform parent, Sprite sprite, float size = 1f, int order = 0)
    {
        SceneObject node = new(name, parent);
        node.AddComponent<SpriteMeshRenderer>(renderer => (renderer.Sprite, renderer.SortingOrder) = (sprite, order));
        node.Transform.LocalScale = new Vector3(new Vector2(size / Math.Max(sprite.Size.X, sprite.Size.Y)), 1f);
        return node.Transform;
    }

    public static TrailEmitter AddTrail(Transform parent, SortingData place, Action<TrailEmitter> setUp)
    {
        SceneObject node = new("trail", parent);
        SortWithItsLike(node, place);
        return node.AddComponent<TrailEmitter>(trail =>
        {
            trail.Material = s_trailMaterial;
            setUp(trail);
        });
    }

    /// <summary>
    /// Takes a part out of its piece's group and lays it among the effects. So the trails of a swarm are drawn together instead
    /// of in turn with what they follow.
    /// </summary>
    public static void SortWithItsLike(SceneObject part, SortingData place) =>
        part.AddComponent<SortingGroup>(group =>
        {
            group.SortsAtRoot = true;
            place.ApplyTo(group);
        });
}
