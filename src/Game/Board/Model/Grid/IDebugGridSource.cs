using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>Something that a developer can look at cell by cell, laid over the board.</summary>
[PublicAPI]
public interface IDebugGridSource
{
    Vector2Int GetDebugGridSize();

    Color? GetDebugColor(int i) => null;

    string? GetDebugText(int i);

    /// <summary>Stands above the grid.</summary>
    string? GetDebugTitle() => null;

    /// <summary>Stands beside the grid.</summary>
    string? GetDebugInfoText() => null;
}
