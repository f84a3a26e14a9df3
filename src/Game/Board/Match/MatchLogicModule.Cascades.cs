namespace Tallbrook.Board.Match;

/// <content>How matches are found while the board settles.</content>
public sealed partial class MatchLogicModule
{
    /// <summary>Looks for matches where items have landed and where anything has changed.</summary>
    public void CheckAllBoard() => throw new NotImplementedException();
}
