using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>The scene in which levels are played.</summary>
public static class BoardScene
{
    /// <summary>Where board systems find the scene's components, by their classes.</summary>
    public static IDependencyContainer Container => DependencyContainer.GetOrCreate(nameof(BoardScene), 64);
}
