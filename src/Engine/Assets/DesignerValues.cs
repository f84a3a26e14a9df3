/*
 * Turns JSON into values that are written as one piece, from numbers and enumerations to vectors,
 * colours, curves and gradients. DesignerReader asks TryRead before it tries events, lists and
 * records, and s_readers picks the reader by the exact type. A reader answers null for JSON that
 * doesn't fit, and a composite one does so as soon as one of its parts does, so no half-read value
 * gets through. The caller turns the null into a message.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// How single values are written in data. Vectors are [x, y, ...] or {"x": ...}, colours "#rrggbbaa" or [r, g, b, a],
/// curves a number or keys [time, value] or [time, value, slope before, slope after].
/// </summary>
internal static class DesignerValues
{
    /// <summary>Each gives null for JSON that isn't such a value.</summary>
    private static readonly Dictionary<Type, Func<JsonElement, object?>> s_readers = new()
    {
        [typeof(bool)] = json => json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : null,
        [typeof(byte)] = json => IsNumber(json) && json.TryGetByte(out byte value) ? value : null,
        [typeof(int)] = json => IsNumber(json) && json.TryGetInt32(out int value) ? value : null,
        [typeof(uint)] = json => IsNumber(json) && json.TryGetUInt32(out uint value) ? value : null,
        [typeof(long)] = json => IsNumber(json) && json.TryGetInt64(out long value) ? value : null,
        [typeof(ulong)] = json => IsNumber(json) && json.TryGetUInt64(out ulong value) ? value : null,
        [typeof(float)] = json => ReadFloat(json),
        [typeof(double)] = json => IsNumber(json) && json.TryGetDouble(out double value) && double.IsFinite(value) ? value : null,
        [typeof(string)] = json => json.ValueKind == JsonValueKind.String ? json.GetString() : null,
        [typeof(Vector2)] = json => ReadNumbers(json, 2, "xy") is { } v ? new Vector2(v) : null,
        [typeof(Vector3)] = json => ReadNumbers(json, 3, "xyz") is { } v ? new Vector3(v) : null,
        [typeof(Vector4)] = json => ReadNumbers(json, 4, "xyzw") is { } v ? new Vector4(v) : null,
        [typeof(Color)] = json => ReadColor(json),
        [typeof(Curve)] = ReadCurve,
        [typeof(MinMaxCurve)] = ReadMinMaxCurve,
        [typeof(Gradient)] = ReadGradient,
    };

    /// <summary>False if the type is not a single value; the value is null if the JSON doesn't fit the type.</summary>
    public static bool TryRead(JsonElement json, Type type, out object? value)
    {
        value = null;
        // The number 3 and the string "3" are treated alike, since both reach ParseEnum as text.
        // For flags with the members 1 and 2, 3 passes as a combination, but 5 has a bit without a
        // name and gives null. Zero passes even without a name.
        if (type.IsEnum)
            value = json.ValueKind is JsonValueKind.String or JsonValueKind.Number ? ParseEnum(json.ToString(), type) : null;
        else if (s_readers.TryGetValue(type, out Func<JsonElement, object?>? read))
            value = read(json);
        else
            return false;
        return true;
    }

    /// <summary>The value of a name or number, or null if the enumeration has none such.</summary>
    public static object? ParseEnum(string text, Type type) =>
        Enum.TryParse(type, text, out object? value) && (IsNamed(value) || Convert.ToDouble(value, CultureInfo.InvariantCulture) == 0.0) ? value : null;

    /// <summary>Values without a name, and sets of flags with a bit that has none, print as numbers.</summary>
    private static bool IsNamed(object value) => value.ToString() is [not ('-' or (>= '0' and <= '9')), ..];

    /// <summary>
    /// Needed before the TryGet methods, which throw for JSON that isn't a number and return false
    /// only for numbers that don't fit.
    /// </summary>
    private static bool IsNumber(JsonElement json) => json.ValueKind == JsonValueKind.Number;

    /// <summary>
    /// The finite check keeps out numbers too large for a float, such as 1e40.
    /// </summary>
    private static float? ReadFloat(JsonElement json) =>
        IsNumber(json) && json.TryGetSingle(out float value) && float.IsFinite(value) ? value : null;

    /// <summary>Numbers in an array of the given length, or in an object with one-letter names, where missing ones are 0.</summary>
    private static float[]? ReadNumbers(JsonElement json, int count, string names = "")
    {
        // Starts as zeros, which stand for names that the object leaves out: {"y": 2} read with
        // "xyz" gives 0, 2, 0.
        float[] numbers = new float[count];
        if (json.ValueKind == JsonValueKind.Array && json.GetArrayLength() == count)
        {
            for (int i = 0; i < count; i++)
            {
                if (ReadFloat(json[i]) is not { } number)
                    return null;
                numbers[i] = number;
            }

            return numbers;
        }

        // An array of the wrong length ends here as well, so callers can try one length after the
        // other.
        if (json.ValueKind != JsonValueKind.Object || names.Length == 0)
            return null;
        foreach (JsonProperty property in json.EnumerateObject())
        {
            // Names are case-sensitive. A single unknown one spoils the whole value, and of a name
            // that occurs twice the last number counts.
            int index = property.Name.Length == 1 ? names.IndexOf(property.Name[0]) : -1;
            if (index < 0 || ReadFloat(property.Value) is not { } number)
                return null;
            numbers[index] = number;
        }

        return numbers;
    }

    private static Color? ReadColor(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String)
            return Color.TryParseHex(json.GetString()!, out Color color) ? color : null;
        // No names are given here, so an object goes on to the form with four numbers, where {"r":
        // 1} gives 1, 0, 0 and an alpha of 0.
        if (ReadNumbers(json, 3) is { } rgb)
            return new Color(rgb[0], rgb[1], rgb[2]);
        return ReadNumbers(json, 4, "rgba") is { } rgba ? new Color(rgba[0], rgba[1], rgba[2], rgba[3]) : null;
    }

    private static Curve? ReadCurve(JsonElement json)
    {
        if (ReadFloat(json) is { } constant)
            return Curve.Constant(constant);
        // [[0, 1], [2, 5]] gives two keys. A key with three numbers fits neither form and makes
        // the whole curve null, while [] gives a curve without keys.
        return ReadList<Keyframe>(json, key =>
            ReadNumbers(key, 4) is { } k ? new Keyframe(k[0], k[1], k[2], k[3])
            : ReadNumbers(key, 2) is { } flat ? new Keyframe(flat[0], flat[1])
            : null) is { } keys ? new Curve(keys) : null;
    }

    /// <summary>A number, two numbers to choose between, a curve, or {"Lower": curve, "Upper": curve, "Multiplier": number}.</summary>
    private static MinMaxCurve? ReadMinMaxCurve(JsonElement json)
    {
        // Tried before the curve: [1, 3] is a range, whereas [[0, 1], [1, 3]] has arrays for
        // elements, fails here and is read as a curve with two keys.
        if (ReadNumbers(json, 2) is { } range)
            return MinMaxCurve.Between(range[0], range[1]);
        if (json.ValueKind != JsonValueKind.Object)
            return ReadCurve(json) is { } curve ? (MinMaxCurve)curve : null;
        // These stand for the parts that the object leaves out.
        Curve lower = Curve.Empty;
        Curve upper = Curve.Empty;
        float multiplier = 1f;
        foreach (JsonProperty property in json.EnumerateObject())
        {
            // A known name with a wrong value falls through to the last branch too, so it makes
            // the result null and doesn't keep the default.
            if (property.NameEquals("Multiplier") && ReadFloat(property.Value) is { } number)
                multiplier = number;
            else if (property.NameEquals("Lower") && ReadCurve(property.Value) is { } lowerCurve)
                lower = lowerCurve;
            else if (property.NameEquals("Upper") && ReadCurve(property.Value) is { } upperCurve)
                upper = upperCurve;
            else
                return null;
        }

        return new MinMaxCurve(lower, upper, multiplier);
    }

    /// <summary>One colour, or {"Colors": [[time, colour], ...], "Alphas": [[time, alpha], ...]}.</summary>
    private static Gradient? ReadGradient(JsonElement json)
    {
        // An object with "Colors" fails as a colour because of its long name and goes on below. An
        // empty object, however, counts as a colour of four zeros and ends here.
        if (ReadColor(json) is { } constant)
            return Gradient.Constant(constant);
        if (json.ValueKind != JsonValueKind.Object)
            return null;
        (float, Color)[]? colors = [];
        (float, float)[]? alphas = [];
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (property.NameEquals("Colors"))
                colors = ReadList(property.Value, ReadColorKey);
            else if (property.NameEquals("Alphas"))
                alphas = ReadList<(float, float)>(property.Value, key => ReadNumbers(key, 2) is { } k ? (k[0], k[1]) : null);
            else
                return null;
        }

        // A list left out is still empty and does no harm; null means that one was given and
        // didn't fit.
        return colors is null || alphas is null ? null : new Gradient(colors, alphas);
    }

    private static (float, Color)? ReadColorKey(JsonElement json)
    {
        // The colour may have any form that ReadColor knows, so [0.5, "#ff0000ff"] and [0.5, [1,
        // 0, 0]] are both keys. The length is checked first because json[1] throws on a shorter
        // array.
        bool isPair = json.ValueKind == JsonValueKind.Array && json.GetArrayLength() == 2;
        return isPair && ReadFloat(json[0]) is { } time && ReadColor(json[1]) is { } color ? (time, color) : null;
    }

    private static T[]? ReadList<T>(JsonElement json, Func<JsonElement, T?> read)
        where T : struct
    {
        if (json.ValueKind != JsonValueKind.Array)
            return null;
        // An empty JSON array gives an empty result, not null, so callers can tell it from a
        // fault.
        T[] values = new T[json.GetArrayLength()];
        for (int i = 0; i < values.Length; i++)
        {
            if (read(json[i]) is not { } value)
                return null;
            values[i] = value;
        }

        return values;
    }
}
