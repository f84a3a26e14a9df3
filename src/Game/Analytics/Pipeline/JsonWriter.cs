/*
 * Builds JSON text in a caller's StringBuilder, placing commas, line breaks and quotes by itself.
 * Every value, name and opening bracket passes through BeginValue, which decides from the depth
 * and two flags what must stand before it. Callers have to pair each start with its end and,
 * within an object, write a name before each value; nothing here checks this.
 */
using System.Globalization;
using System.Text;

namespace Tallbrook.Analytics;

/// <summary>Writes JSON straight into a buffer and holds nothing back, so that others may append to the buffer in between.</summary>
public sealed class JsonWriter(StringBuilder buffer, bool isIndented = false)
{
    /// <summary>
    /// Number of brackets open now. It sets the indentation, and at 0 no separators are written.
    /// </summary>
    private int m_depth;
    private bool m_isFirst = true;
    /// <summary>
    /// True between a name and its value, so that the value follows the colon without a comma.
    /// </summary>
    private bool m_isAfterName;

    /// <summary>Appends the text as it has to stand between quotes.</summary>
    public static StringBuilder AppendEscaped(StringBuilder target, ReadOnlySpan<char> text)
    {
        // Control characters without a short form become four hex digits: character 1 turns into a
        // backslash and u0001.
        foreach (char c in text)
        {
            _ = c switch
            {
                '"' or '\\' => target.Append('\\').Append(c),
                '\n' => target.Append("\\n"),
                '\r' => target.Append("\\r"),
                '\t' => target.Append("\\t"),
                < ' ' => target.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"),
                _ => target.Append(c),
            };
        }

        return target;
    }

    public void WriteStartObject() => Open('{');

    public void WriteEndObject() => Close('}');

    public void WriteStartArray() => Open('[');

    public void WriteEndArray() => Close(']');

    public void WritePropertyName(string name)
    {
        // The value of the name before may have been appended behind the writer's back.
        m_isAfterName = false;
        // A name is written like a text value, which gives it the comma, line break and escaping
        // it needs.
        WriteValue(name);
        buffer.Append(isIndented ? ": " : ":");
        m_isAfterName = true;
    }

    public void WriteValue(string value)
    {
        BeginValue();
        AppendEscaped(buffer.Append('"'), value).Append('"');
    }

    public void WriteValue(long value)
    {
        BeginValue();
        buffer.Append(CultureInfo.InvariantCulture, $"{value}");
    }

    /// <summary>A number that isn't finite is written as 0.0.</summary>
    public void WriteValue(double value) => WriteFraction(double.IsFinite(value) ? value : 0);

    /// <inheritdoc cref="WriteValue(double)"/>
    public void WriteValue(float value) => WriteFraction(float.IsFinite(value) ? value : 0);

    private void WriteFraction<T>(T value)
        where T : ISpanFormattable
    {
        BeginValue();
        // The longest round-trip form of a double, such as -1.7976931348623157E+308, has 24
        // characters and fits.
        Span<char> digits = stackalloc char[32];
        value.TryFormat(digits, out int length, "R", CultureInfo.InvariantCulture);
        buffer.Append(digits[..length]);
        // Keeps fractions recognisable as such: 3 becomes 3.0, while 0.5 and 1E+20 stay as they
        // are.
        if (!digits[..length].ContainsAny('.', 'E'))
            buffer.Append(".0");
    }

    private void BeginValue()
    {
        // For the array [1,2], the 1 finds m_isFirst set and gets no comma; it clears the flag, so
        // the 2 gets one.
        if (!m_isAfterName && m_depth > 0)
        {
            if (!m_isFirst)
                buffer.Append(',');
            BreakLine();
        }

        m_isFirst = m_isAfterName = false;
    }

    private void Open(char bracket)
    {
        BeginValue();
        buffer.Append(bracket);
        m_depth++;
        m_isFirst = true;
    }

    private void Close(char bracket)
    {
        // Lowered before the line break, so the bracket lines up with the line that opened it. An
        // empty pair stays on one line.
        m_depth--;
        if (!m_isFirst)
            BreakLine();
        buffer.Append(bracket);
        // The closed object or array counts as an element, so its next sibling gets a comma.
        m_isFirst = m_isAfterName = false;
    }

    private void BreakLine()
    {
        if (isIndented)
            buffer.Append('\n').Append('\t', m_depth);
    }
}
