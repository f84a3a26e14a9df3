using System.Globalization;
using System.Text.Json;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Checks inside the patch types, so that the reader knows the field and the line of a mistake.</summary>
internal static class PatchValue
{
    public static T InRange<T>(T value, T min, T max)
        where T : IComparable<T> =>
        value.CompareTo(min) >= 0 && value.CompareTo(max) <= 0
            ? value
            : throw new JsonException(string.Create(CultureInfo.InvariantCulture, $"{value} is not between {min} and {max}."));
}
