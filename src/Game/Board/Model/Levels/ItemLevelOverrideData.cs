using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

/// <summary>The changed copy of one template of the chain.</summary>
[Designer]
public sealed class ItemLevelOverrideData
{
    public int Level { get; set; }

    /// <summary>The id of the copy.</summary>
    public int Guid { get; set; }

    public int Width { get; set; }

    public int Height { get; set; }

    /// <summary>The values of each component as JSON text.</summary>
    public string[] Components { get; set; } = [];

    /// <summary>The class of each component.</summary>
    public string[] ComponentTypes { get; set; } = [];
}
