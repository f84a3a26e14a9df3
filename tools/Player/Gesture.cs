using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>What a player does with one finger, in cells from the bottom left. A tap ends where it begins.</summary>
/// <param name="IsMove">Whether a board at rest has to take it.</param>
public readonly record struct Gesture(Vector2Int From, Vector2Int To, bool IsMove = false)
{
    public bool IsTap => From == To;

    /// <summary>Makes it with the pointer.</summary>
    /// <param name="frames">For each half of it: none make a flick, more a drag that takes its time.</param>
    /// <param name="step">Runs so many frames.</param>
    public void Make(int frames, Action<int> step)
    {
        InputState input = EngineHost.Current.Input;
        input.PressPointer(PixelOf(From));
        step(frames);
        if (!IsTap)
            input.MovePointer(PixelOf(To));
        step(frames);
        input.ReleasePointer(PixelOf(To));
        // The board has taken the gesture when the player looks at it again.
        step(4);
    }

    public override string ToString() => IsTap ? $"tap {From.X},{From.Y}" : $"{From.X},{From.Y}>{To.X},{To.Y}";

    private static Vector2 PixelOf(Vector2Int cell) =>
        CameraTag.Get("Board", search: false)!.Camera!.WorldToPixel(GameSession.Current!.BoardViewManager.GetSlotWorldPosition(cell.X, cell.Y, 1, 1));
}
