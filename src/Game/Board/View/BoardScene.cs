using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>The scene in which levels are played.</summary>
public static class BoardScene
{
    /// <summary>Where board systems find the scene's components, by their classes.</summary>
    public static IDependencyContainer Container => DependencyContainer.GetOrCreate(nameof(BoardScene), 64);

    /// <summary>Adds all that the graphics of a full board are drawn with.</summary>
    public static void AddPools()
    {
        new SceneObject("Sprites").AddComponent<SpriteRendererPool>(pool => pool.Capacity = 512);
        new SceneObject("Texts").AddComponent<TextPool>(pool => pool.Capacity = 16);
        new SceneObject("Tilemaps").AddComponent<TilemapPool>(pool => pool.Capacity = 8);
    }
}
