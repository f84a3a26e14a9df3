using Tallbrook.Board.Model;

namespace Tallbrook.Board.Obstacles;

/// <summary>The small number by which an item's puppet knows it.</summary>
public readonly record struct ConvertOnCascadeItemDesignator(int Id, Item Item);

public interface IItemDesignators
{
    ConvertOnCascadeItemDesignator? GetDesignator(int id);
}
