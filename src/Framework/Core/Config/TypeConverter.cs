using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

public delegate TDst ConvertDelegate<in TSrc, out TDst>(TSrc value);

/// <summary>
/// Turns values of one type into another, above all into text and back. Saves and configuration store these texts, so
/// their forms must not change. Main thread only.
/// </summary>
public static partial class TypeConverter
{
    private static readonly JsonSerializerOptions s_jsonOptions = new() { IncludeFields = true };

    /// <summary>For callers that know the types only at run time.</summary>
    private static readonly Dictionary<(Type Source, Type Target), Func<object, Type, object?>> s_converters = new(64);

    private static readonly Dictionary<(Type Source, Type Target), Delegate> s_convertMethods = [];

    static TypeConverter() => AddConversions();

    /// <exception cref="InvalidOperationException">The value has no form in the target type.</exception>
    public static TDst Convert<TSrc, TDst>(TSrc value) => TryConvert(value, out TDst? result)
        ? result!
        : throw new InvalidOperationException(
            $"Conversion from {typeof(TSrc).FullName} to {typeof(TDst).FullName} failed for value {value?.ToString() ?? "null"}");

    /// <summary>Types without a conversion of their own go by way of their text, which is JSON for records and classes.</summary>
    public static bool TryConvert<TSrc, TDst>(TSrc value, [MaybeNullWhen(false)] out TDst result)
    {
        result = default;
        if (value is null)
            return false;
        try
        {
            if (Conversion<TSrc, TDst>.Parse is { } parse && parse(value, out result))
                return true;
            if (typeof(TSrc).IsEnum || typeof(TDst).IsEnum)
            {
                EngineLog.Exception(new NotSupportedException("Enum conversion not implemented"));
                return false;
            }

            if (value is string json)
                return TryParseJson(json, out result);
            if (typeof(TDst) == typeof(string))
            {
                result = (TDst)(object)JsonSerializer.Serialize(value, s_jsonOptions);
                return true;
            }

            return TryConvert(value, out string? text) && TryConvert(text, out result);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(Failure(typeof(TSrc), typeof(TDst), inner: exception));
            result = default;
            return false;
        }
    }

    public static object? Convert<TSrc>(TSrc value, Type dstType) => Convert(value, typeof(TSrc), dstType);

    public static object? Convert(object value, Type dstType) => Convert(value, value.GetType(), dstType);

    /// <summary>A text that doesn't parse gives the target's zero.</summary>
    /// <returns>Null, after an error in the log, if the two types have no conversion of their own.</returns>
    public static object? Convert(object? value, Type srcType, Type dstType)
    {
        if (value is null || srcType == dstType)
            return value;
        if (TryDirectConversionNoGeneric(value, dstType, out object? result))
            return result;
        EngineLog.Exception(Failure(srcType, dstType, " Cannot build generic converter.",
            Failure(srcType, dstType, " Cannot convert with non generic converter.")));
        return null;
    }

    public static bool TryDirectConversionNoGeneric(object src, Type dstType, [NotNullWhen(true)] out object? result)
    {
        result = null;
        if (!s_converters.TryGetValue((src.GetType(), dstType), out Func<object, Type, object?>? converter))
            return false;
        try
        {
            result = converter(src, dstType);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(Failure(src.GetType(), dstType, inner: exception));
        }

        return result is not null;
    }

    /// <summary>The <see cref="ConvertDelegate{TSrc, TDst}"/> for two types that are known only at run time.</summary>
    public static Delegate GetConstructedGenericConvertMethod(Type srcType, Type dstType)
    {
        if (s_convertMethods.TryGetValue((srcType, dstType), out Delegate? known))
            return known;
        ConvertDelegate<int, int> any = Convert<int, int>;
        return s_convertMethods[(srcType, dstType)] = any.Method.GetGenericMethodDefinition().MakeGenericMethod(srcType, dstType)
            .CreateDelegate(typeof(ConvertDelegate<,>).MakeGenericType(srcType, dstType));
    }

    public static T IdentityConverter<T>(T value) => value;

    public static bool IsTrue(string? s) => s is "1" or "true" or "TRUE";

    public static bool IsFalse(string? s) => s is "0" or "false" or "FALSE";

    /// <summary>Serves conversions between types that are known only at run time.</summary>
    /// <param name="converter">Gets the value and the target type.</param>
    public static void RegisterConverter(Type sourceType, Type targetType, Func<object, Type, object?> converter) =>
        s_converters[(sourceType, targetType)] = converter;

    public static void RemoveConverter(Type sourceType, Type targetType) => s_converters.Remove((sourceType, targetType));

    private static bool TryParseJson<T>(string json, [MaybeNullWhen(false)] out T result)
    {
        try
        {
            result = JsonSerializer.Deserialize<T>(json, s_jsonOptions);
            return result is not null;
        }
        catch (JsonException)
        {
            result = default;
            return false;
        }
    }

    private static InvalidOperationException Failure(Type source, Type target, string reason = "", Exception? inner = null) =>
        new($"Conversion from {source.FullName} to {target.FullName} failed.{reason}", inner);
}
