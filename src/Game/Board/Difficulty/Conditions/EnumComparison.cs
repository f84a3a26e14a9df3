namespace Tallbrook.Board.Difficulty;

/// <summary>How a set of flags is compared with the wanted ones.</summary>
public enum EnumComparison
{
    All,
    Any,
    None,
    Equal,
    NotEqual,
}
