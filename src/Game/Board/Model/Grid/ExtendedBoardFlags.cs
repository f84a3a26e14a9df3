using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>A set of flags as data stores it.</summary>
[Designer]
public record struct ExtendedBoardFlags(BoardFlags Value)
{
    public static ulong operator &(ExtendedBoardFlags a, BoardFlags b) => (ulong)(a.Value & b);

    /// <summary>Every flag with its number, in ascending order and from the empty set on.</summary>
    [PublicAPI]
    public static (string Name, ulong Value)[] GetFlagsNames() =>
        [.. Enum.GetValues<BoardFlags>().Select(flag => (flag.ToString(), (ulong)flag))];

    public readonly bool ContainsAny(BoardFlags flags) => Value.ContainsAny(flags);
}
