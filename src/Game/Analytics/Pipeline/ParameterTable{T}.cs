using System.Collections;
using System.Globalization;
using System.Reflection;
using JetBrains.Annotations;

namespace Tallbrook.Analytics;

/// <summary>
/// The parameters of a class of events, in the order in which they are written:
/// <c>new() { { "level", e => e.level }, { "reason", e => e.reason } }</c>.
/// </summary>
public sealed class ParameterTable<T> : IEnumerable<Func<T, EventParameter>>
{
    private readonly List<Func<T, EventParameter>> m_rows = [];

    /// <summary>The public fields that the class itself declares, under their names and in their order.</summary>
    public static ParameterTable<T> OwnFields => field ??= FromFields();

    public void Add(string key, Func<T, string?> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void Add(string key, Func<T, long> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    [PublicAPI]
    public void Add(string key, Func<T, double> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void Add(string key, Func<T, bool> value) => m_rows.Add(e => new EventParameter(key, value(e)));

    public void WriteTo(JsonWriter writer, T evt)
    {
        foreach (Func<T, EventParameter> row in m_rows)
            writer.WriteParameter(row(evt));
    }

    public IEnumerator<Func<T, EventParameter>> GetEnumerator() => m_rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private static ParameterTable<T> FromFields()
    {
        ParameterTable<T> table = [];
        foreach (FieldInfo column in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).OrderBy(f => f.MetadataToken))
        {
            table.m_rows.Add(e => column.GetValue(e) switch
            {
                int number => new EventParameter(column.Name, number),
                long number => new EventParameter(column.Name, number),
                // By way of its text, so that 0.1f stays 0.1.
                float number => new EventParameter(column.Name, double.Parse(number.ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture)),
                var text => new EventParameter(column.Name, (string?)text),
            });
        }

        return table;
    }
}
