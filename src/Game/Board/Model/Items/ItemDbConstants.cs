/*
 * Looks up five colour chains by fixed id in the current item database at each access, so no chain
 * is held here between calls.
 */
namespace Tallbrook.Board.Model;

/// <summary>The chains of the colours, whose ids never change.</summary>
public static class ItemDbConstants
{
    public static ItemDatabase Db => ItemDatabase.Instance;

    public static ItemChain Blue => Db.GetItemChain(995622532);

    public static ItemChain Green => Db.GetItemChain(381852866);

    public static ItemChain Pink => Db.GetItemChain(103914433);

    public static ItemChain Red => Db.GetItemChain(207381213);

    public static ItemChain Yellow => Db.GetItemChain(834068425);
}
