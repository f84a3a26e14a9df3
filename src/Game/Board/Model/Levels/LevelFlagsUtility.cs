namespace Tallbrook.Board.Model.Levels;

public static class LevelFlagsUtility
{
    /// <summary>
    /// One shared bit is enough; None gives false.
    /// </summary>
    public static bool ContainsAny(this LevelV2 level, LevelFlags flags) => (level.Flags & flags) != 0;
}
