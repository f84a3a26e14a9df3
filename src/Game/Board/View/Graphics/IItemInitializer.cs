using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>A part of a graphic that wants to know its item.</summary>
public interface IItemInitializer
{
    /// <summary>Runs when the graphic has been made.</summary>
    void InitializeForItem(GameSession session, ItemTemplate template, Item item);
}
