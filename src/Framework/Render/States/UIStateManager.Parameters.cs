using System.Diagnostics.CodeAnalysis;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

public sealed partial class UIStateManager
{
    private Dictionary<string, object?>? m_parameters;
    private bool m_didUpdateParameters;

    /// <summary>
    /// Begins to write down what the next state is to know. It can read that as it shows; the change of state after that
    /// one clears it.
    /// </summary>
    public static void BeginParameterWrite()
    {
        Instance.m_didUpdateParameters = true;
        (Instance.m_parameters ??= []).Clear();
    }

    public static void SetParameter(string key, object? value) => (Instance.m_parameters ??= [])[key] = value;

    /// <summary>The default value if there is no such parameter, which is logged.</summary>
    public static T? GetParameter<T>(string key)
    {
        if (TryGetParameter(key, out T? value))
            return value;
        Log.Exception(new KeyNotFoundException(
            Instance.m_parameters is null ? "No parameters have been set" : $"Parameter {key} does not exist"));
        return default;
    }

    /// <exception cref="InvalidCastException">The parameter has another type.</exception>
    public static bool TryGetParameter<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        object? found = null;
        bool exists = Instance.m_parameters?.TryGetValue(key, out found) == true;
        value = exists ? (T)found! : default;
        return exists;
    }

    public void ClearParameters() => m_parameters?.Clear();

    /// <summary>Parameters outlive one change of state after they were written.</summary>
    private void ValidateParameters()
    {
        if (!m_didUpdateParameters)
            ClearParameters();
        m_didUpdateParameters = false;
    }
}
