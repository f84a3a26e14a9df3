namespace Tallbrook.Board.Model;

/// <summary>What an item takes up in its slots: two items of one slot never share a bit.</summary>
[Flags]
public enum CollisionLayer
{
    None = 0,
    Background = 1 << Layer.Background,
    Default = 1 << Layer.Default,
    Foreground = 1 << Layer.Foreground,
    Overlay = 1 << Layer.Overlay,
    Custom1 = 16,
    Custom2 = 32,
    Custom3 = 64,
    Custom4 = 128,
}
