using System.Runtime.InteropServices;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>One map. Its entries are the pieces that are still covered.</summary>
public sealed class TreasureMapObstacleGroup(ItemManager itemManager, int chain) : SlotGroup(itemManager, chain)
{
    /// <summary>The picture under the cover.</summary>
    public SpriteMeshRenderer MapHandle { get; set; } = null!;

    public void ShuffleSlots() => CollectionsMarshal.AsSpan(Slots).Shuffle();
}
