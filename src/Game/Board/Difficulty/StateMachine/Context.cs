using JetBrains.Annotations;

namespace Tallbrook.Board.Difficulty;

/// <summary>
/// What conditions and actions see: the values of a state's fields and, behind them, those of the whole game. All of them are
/// texts.
/// </summary>
public sealed class Context
{
    private const string ReservedKey = "__NULL__";

    private readonly Dictionary<string, string> m_variables = new(32);

    public IReadOnlyDictionary<string, string> Variables => m_variables;

    /// <exception cref="KeyNotFoundException">Neither the state nor the game has such a value.</exception>
    public string GetValue(string key) =>
        m_variables.TryGetValue(key, out string? value) || FSM.TryGetGlobalField(key, out value)
            ? value
            : throw (key == ReservedKey
                ? FSMLog.Failure($"Attempted to get a value with a reserved key: {key}")
                : new KeyNotFoundException($"Key {key} not found in context"));

    /// <inheritdoc cref="GetValue"/>
    [PublicAPI]
    public bool TryGetValue(string key, out string value)
    {
        value = GetValue(key);
        return true;
    }

    public void SetValue(string key, string value)
    {
        if (key == ReservedKey)
            throw FSMLog.Failure($"Attempted to set a value with a reserved key: {key}");
        m_variables[key] = value;
    }
}
