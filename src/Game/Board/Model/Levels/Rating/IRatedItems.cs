namespace Tallbrook.Board.Model.Levels;

/// <summary>The items of the game, be they loaded or still files of content.</summary>
public interface IRatedItems
{
    RatedItem? Find(ItemTemplateId id);

    RatedItem? Find(ChainId chain, int level);

    /// <summary>Fails for a chain that doesn't exist.</summary>
    string GetBasicName(ChainId chain);
}
