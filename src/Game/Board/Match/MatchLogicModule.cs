using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Match;

/// <summary>Swaps items, carries matches out and finds those that come about by themselves.</summary>
public sealed partial class MatchLogicModule : GameSystemModule<MatchManager>
{
    /// <summary>On cells and items while their match is carried out.</summary>
    public const BoardFlags MatchFlags =
        BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableSlotFall | BoardFlags.DisableReceiveBombDamage;

    [Designer]
    private MatchShapeDatabase m_shapeDb = new();

    public MatchShapeDatabase ShapeDb => m_shapeDb;

    /// <summary>The smallest matches in all directions: a board that holds one has a match ready.</summary>
    public IReadOnlyList<MatchShape> FundamentalShapes => throw new NotImplementedException();
}
