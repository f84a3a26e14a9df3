/*
 * Wraps a template's integer id and converts implicitly to and from int.
 */
using System.Text.Json.Serialization;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Names a template of items.</summary>
[Designer]
public record struct ItemTemplateId(int Value)
{
    [JsonIgnore]
    public readonly bool IsValid => Value > 0;

    public static implicit operator int(ItemTemplateId id) => id.Value;

    /// <summary>
    /// Checks nothing: 0 or -1 converts too, and only IsValid then tells.
    /// </summary>
    public static implicit operator ItemTemplateId(int value) => new(value);

    public override readonly string ToString() => $"TemplateId -{Value}({IsValid})-";
}
