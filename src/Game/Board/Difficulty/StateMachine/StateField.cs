using System.Globalization;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>A value that a state keeps while the machine is in it.</summary>
[Designer]
public sealed class StateField
{
    public string Name { get; set; } = "";

    public string Default { get; set; } = "";

    /// <summary>Whether the value outlives the run of the program.</summary>
    public bool Persistent { get; set; }

    /// <summary>A counter that is no number any more could never count again, so it starts anew.</summary>
    public string Restore(string stored) => IsNumber(Default) && !IsNumber(stored) ? Default : stored;

    private static bool IsNumber(string text) => float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out _);
}
