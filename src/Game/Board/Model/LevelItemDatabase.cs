using Tallbrook.Board.Model.Levels;

namespace Tallbrook.Board.Model;

/// <summary>The chains and templates that the level set up last made for itself.</summary>
public static class LevelItemDatabase
{
    /// <summary>Forgets those of the level before. References to its templates and chains end here; ids stay good.</summary>
    public static void Initialize(ItemDatabase db, LevelV2 level) => throw new NotImplementedException();

    public static bool IsItemOverridden(ItemTemplate item) => throw new NotImplementedException();

    /// <summary>Whether the template is the level's own, and of which chain it is a copy.</summary>
    public static bool TryGetOverrideItemChain(ItemTemplate template, out ChainId sourceChain) => throw new NotImplementedException();
}
