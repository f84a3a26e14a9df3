namespace Tallbrook.Board.Model.Levels;

/// <summary>A value that a designer field of a board system or of one of its modules has in this level only.</summary>
public sealed class OverridableSystemFieldData
{
    public string? FieldName { get; set; }

    /// <summary>The name of the system's or module's class.</summary>
    public string? SystemType { get; set; }

    public OverridableType Type { get; set; }

    public string? Value { get; set; }

    /// <summary>The name of the enumeration, for such fields.</summary>
    public string? UserData { get; set; }

    /// <inheritdoc cref="OverridableFieldUtility.ConvertFromString"/>
    public object? GetValue() => OverridableFieldUtility.ConvertFromString(Type, Value, UserData);
}
