using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <param name="Cell">Where the item was when its match began.</param>
/// <param name="AddedFlags">What the match has put on the item and takes off again.</param>
internal readonly record struct MatchedItem(Item Item, int Cell, BoardFlags AddedFlags);
