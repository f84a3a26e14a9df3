using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Cells in the settings of a tutorial.</summary>
[Designer]
public sealed class SlotArray
{
    public SlotXY[] Slots { get; set; } = [];
}
