/*
 * Fills the converter's two lookups with the built-in conversions between numbers, text, vectors
 * and times. The static constructor runs AddConversions, and each Add stores a typed delegate in
 * Conversion, for callers whose types are known at compile time, and a boxed wrapper in the
 * run-time table. A delegate that returns false isn't the last word: TryConvert then tries a text
 * as JSON, while the wrapper passes on whatever result was left. Numbers are parsed with the
 * invariant culture, so stored text reads the same under every device language.
 */
using System.Globalization;
using System.Numerics;

namespace Tallbrook.Framework.Core;

public static partial class TypeConverter
{
    private delegate bool ParseDelegate<TSrc, TDst>(TSrc value, out TDst result);

    private static void AddConversions()
    {
        // Without the string pair, TryConvert would read a string meant for a string as JSON, and
        // plain text such as abc would fail.
        Add((bool value) => value);
        Add((int value) => value);
        Add((float value) => value);
        Add((string value) => value);

        Add((bool value) => value ? 1 : 0);
        // Only positive ints are true: -1 gives false here but true as a long, float or double.
        Add((int value) => value > 0);
        Add((bool value) => value ? 1f : 0f);
        Add((float value) => value != 0f);
        Add((bool value) => value ? 1d : 0d);
        Add((double value) => value != 0d);
        Add((bool value) => value ? 1L : 0L);
        Add((long value) => value != 0L);
        Add((int value) => (long)value);
        Add((long value) => (int)value);
        Add((int value) => (float)value);
        Add((float value) => (int)value);
        Add((int value) => (double)value);
        Add((double value) => (int)value);
        Add((long value) => (float)value);
        Add((float value) => (long)value);
        Add((long value) => (double)value);
        Add((double value) => (long)value);
        Add((float value) => (double)value);
        Add((double value) => (float)value);

        Add((Vector2 value) => $"{Text(value.X)};{Text(value.Y)}");
        Add((Vector3 value) => $"{Text(value.X)};{Text(value.Y)};{Text(value.Z)}");
        Add((Vector4 value) => $"{Text(value.X)};{Text(value.Y)};{Text(value.Z)};{Text(value.W)}");
        Add((string text, out Vector2 value) => TryParseVector(text, 2, n => new Vector2(n), out value));
        Add((string text, out Vector3 value) => TryParseVector(text, 3, n => new Vector3(n), out value));
        Add((string text, out Vector4 value) => TryParseVector(text, 4, n => new Vector4(n), out value));

        Add((bool value) => value ? "1" : "0");
        Add<string, bool>(TryParseBool);
        Add((int value) => value.ToString(CultureInfo.InvariantCulture));
        Add<string, int>(TryParseWhole);
        Add((long value) => value.ToString(CultureInfo.InvariantCulture));
        Add<string, long>(TryParseWhole);
        Add((double value) => StrUtil.ToStringFast(value, -1));
        Add((string text, out double value) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value));
        // The run-time entry made here is replaced by the registration below, so that one must
        // stay after this line. Text writes minus zero as 0.
        Add((float value) => Text(value));
        Add((string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value));
        // A float of unknown type has always been stored in the form of doubles.
        RegisterConverter(typeof(float), typeof(string), static (value, _) => StrUtil.ToStringFast((float)value, -1));

        // The division is whole, so anything finer than a millisecond is dropped: 1.5 seconds
        // gives 1500.
        Add((TimeSpan value) => (value.Ticks / TimeSpan.TicksPerMillisecond).ToString(CultureInfo.InvariantCulture));
        Add<string, TimeSpan>(TryParseTimeSpan);
        Add((DateTime value) => value.ToString("O", CultureInfo.InvariantCulture));
        Add((string text, out DateTime value) =>
            DateTime.TryParseExact(text, "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out value));
    }

    private static void Add<TSrc, TDst>(Func<TSrc, TDst> convert) => Add((TSrc value, out TDst result) =>
    {
        result = convert(value);
        return true;
    });

    private static void Add<TSrc, TDst>(ParseDelegate<TSrc, TDst> parse)
    {
        Conversion<TSrc, TDst>.Parse = parse;
        RegisterConverter(typeof(TSrc), typeof(TDst), (value, _) =>
        {
            // The outcome is ignored, so a parse delegate must leave a usable value when it fails,
            // as the ones below do with zeros.
            parse((TSrc)value, out TDst result);
            return result;
        });
    }

    /// <summary>Up to seven digits; further ones are noise.</summary>
    private static string Text(float value) => (value == 0f ? 0f : value).ToString("G7", CultureInfo.InvariantCulture);

    private static bool TryParseBool(string text, out bool value)
    {
        value = IsTrue(text);
        if (value || IsFalse(text))
            return true;
        // Other whole numbers count too: 2 and -1 are true. A text such as True is no number and
        // is refused.
        bool isNumber = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number);
        value = number != 0;
        return isNumber;
    }

    /// <summary>Takes numbers with decimals as well and cuts these off.</summary>
    private static bool TryParseWhole<T>(string text, out T value)
        where T : IBinaryInteger<T>
    {
        if (T.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value!))
            return true;
        // 1e3 gives 1000 and -3.7 gives -3. A number beyond the type's range stops at its limit,
        // so 3000000000 as an int becomes 2147483647.
        bool isNumber = double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number);
        value = T.CreateSaturating(number);
        return isNumber;
    }

    private static bool TryParseTimeSpan(string text, out TimeSpan value)
    {
        bool isNumber = long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long milliseconds);
        value = TimeSpan.FromMilliseconds(milliseconds, 0);
        return isNumber;
    }

    private static bool TryParseVector<T>(string text, int length, Func<float[], T> create, out T value)
    {
        string[] parts = text.Split(';');
        float[] numbers = new float[length];
        bool isVector = parts.Length == length;
        for (int i = 0; i < length && isVector; i++)
            isVector = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]);
        // After 1;x the first number is already stored, so a fresh array keeps a half-read vector
        // from getting out.
        value = create(isVector ? numbers : new float[length]);
        return isVector;
    }

    /// <summary>Spares conversions whose types the code knows any search.</summary>
    private static class Conversion<TSrc, TDst>
    {
        /// <summary>
        /// Null for a pair that has no Add; TryConvert then goes on to JSON or text.
        /// RegisterConverter and RemoveConverter don't touch it.
        /// </summary>
        public static ParseDelegate<TSrc, TDst>? Parse;
    }
}
