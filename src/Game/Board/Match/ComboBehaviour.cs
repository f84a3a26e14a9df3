using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Match;

/// <summary>What two special pieces do together.</summary>
public abstract class ComboBehaviour : DataAsset
{
    /// <summary>Ends when the effect has.</summary>
    /// <param name="item1">The one that was swiped.</param>
    public abstract Promise ExecuteComboAsync(GameSession session, Item item1, Item item2);
}
