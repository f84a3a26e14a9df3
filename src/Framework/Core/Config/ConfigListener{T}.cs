/*
 * Hands a changed value to one callback in the type that the callback takes, going through the
 * type converter only when the value isn't a T already. An exception from the callback ends in the
 * log, so the notification loop goes on to the next listener.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <inheritdoc/>
internal sealed class ConfigListener<T>(Action<T> callback) : ConfigListener(callback)
{
    public override void Notify<TValue>(string key, TValue value)
    {
        T? converted;
        // A null never matches this pattern, so it goes to the converter too.
        if (value is T same)
        {
            converted = same;
        }
        else if (!TypeConverter.TryConvert(value, out converted))
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Listener type {typeof(T).Name} does not match the value type {typeof(TValue).Name}, failed to convert."));
            return;
        }

        try
        {
            callback(converted!);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Failed to invoke listener for key {key} and new value of type {typeof(TValue).Name} and listener type {typeof(T).Name}", exception));
        }
    }
}
