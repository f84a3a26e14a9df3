using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <param name="AddedFlags">What its match has put on the item and takes off again.</param>
internal readonly record struct MatchedItem(Item Item, BoardFlags AddedFlags);
