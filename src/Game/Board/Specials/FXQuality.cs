namespace Tallbrook.Board.Specials;

/// <summary>How much an effect may cost.</summary>
public enum FXQuality
{
    Undefined = 0,
    Low = 5,
    High = 10,
}
