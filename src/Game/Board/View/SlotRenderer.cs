using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Draws what lies behind the items.</summary>
public sealed class SlotRenderer : GameSystem<SlotRenderer>
{
    /// <summary>Tints one cell.</summary>
    public void SetSlotColor(int slot, Color color) => throw new NotImplementedException();

    public void UnsetSlotColor(int slot) => throw new NotImplementedException();
}
