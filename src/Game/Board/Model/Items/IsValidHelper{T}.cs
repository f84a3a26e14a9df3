namespace Tallbrook.Board.Model;

/// <summary>A value that may be none. The default one is none.</summary>
public readonly record struct IsValidHelper<T>(T Value, bool IsValid = true)
{
    public override string ToString() => IsValid ? $"?{Value}?" : $"NotValid<{typeof(T).Name}>";
}
