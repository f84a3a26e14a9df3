using System.Collections;

namespace Tallbrook.Analytics;

/// <summary>
/// The parameters of a class of events, in the order in which they are written:
/// <c>new() { { "level", e => e.level }, { "reason", e => e.reason } }</c>.
/// </summary>
public sealed class ParameterTable<T> : IEnumerable<Func<T, EventParameter>>
{
    private readonly List<Func<T, EventParameter>> m_rows = [];

    public void Add(string key, Func<T, string?> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void Add(string key, Func<T, long> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void Add(string key, Func<T, double> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void Add(string key, Func<T, bool> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void WriteTo(JsonWriter writer, T evt)
    {
        foreach (Func<T, EventParameter> row in m_rows)
            writer.WriteParameter(row(evt));
    }

    public IEnumerator<Func<T, EventParameter>> GetEnumerator() => m_rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
