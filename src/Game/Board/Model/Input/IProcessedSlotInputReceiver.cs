namespace Tallbrook.Board.Model;

/// <summary>Gets the player's gestures as slots.</summary>
public interface IProcessedSlotInputReceiver
{
    void OnBeginHover(int slot);

    void OnEndHover(int slot);

    void OnPointerDown(int slot);

    void OnPointerUp();

    void OnClick(int slot);

    void OnRightClick(int slot);

    void OnBeginDrag(int slot);

    /// <summary>Ends every drag that has begun.</summary>
    /// <param name="dst">None beside the board.</param>
    void OnEndDrag(int src, int? dst);
}
