namespace Tallbrook.Board.Model;

/// <summary>Finds the slots around a place. All effects on a range visit them in this order, the nearest first.</summary>
public static class IndexIterationUtility
{
    /// <summary>The slots of the board that lie in the range around an item.</summary>
    /// <param name="origin">The item's slot.</param>
    /// <param name="width">The board's columns.</param>
    /// <param name="height">The board's rows.</param>
    /// <param name="areaWidth">The columns that the item covers.</param>
    /// <param name="areaHeight">The rows that the item covers.</param>
    public static CachedIndexIterator GetIterator(
        int origin, RangeParameters range, int width, int height, int areaWidth = 1, int areaHeight = 1) =>
        throw new NotImplementedException();
}
