using System.Globalization;

namespace Tallbrook.Player;

/// <summary>How a level went.</summary>
/// <param name="Faults">What should not have happened. Empty if all went well.</param>
/// <param name="Gestures">What the machine did, with the seconds at which it did it.</param>
public sealed record PlayedLevel(
    int Number, string Name, int Seed, int FramesPerSecond, bool IsWon, int MovesUsed, double Seconds, IReadOnlyList<string> Faults,
    IReadOnlyList<(double Second, Gesture Gesture)> Gestures)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"level {Number} ({Name}), seed {Seed}, {FramesPerSecond} frames a second, after {Seconds:0.00} s:\n")
        + string.Join('\n', Faults) + "\nGestures: "
        + string.Join("; ", Gestures.Select(g => string.Create(CultureInfo.InvariantCulture, $"{g.Second:0.00} {g.Gesture}")));
}
