/*
 * Keeps one line of a text, split into word and values, and converts values for the readers; one
 * that is missing or malformed becomes a ContentException with the file and line number.
 */
using System.Globalization;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>A word and its values.</summary>
/// <param name="Number">Counted from 1.</param>
internal sealed record LevelLine(string File, int Number, string Word, string[] Values)
{
    /// <summary>The values as one text.</summary>
    public string Text => string.Join(' ', Values);

    public string this[int index] => index < Values.Length ? Values[index] : throw Fault($"\"{Word}\" needs {index + 1} values.");

    /// <summary>
    /// NumberStyles.None admits digits only, so "+5" and "1,000" are refused, as are 0 and numbers
    /// too big for an int.
    /// </summary>
    public int ReadCount(int index) =>
        int.TryParse(this[index], NumberStyles.None, CultureInfo.InvariantCulture, out int count) && count > 0
            ? count
            : throw Fault($"\"{Values[index]}\" is no number above 0.");

    /// <summary>
    /// Enum.Parse alone would also take "3" or "A, B", so the exact name is looked for first.
    /// </summary>
    public T ReadName<T>(int index)
        where T : struct, Enum =>
        Enum.GetNames<T>().Contains(this[index]) ? Enum.Parse<T>(Values[index]) : throw Fault($"There is no {typeof(T).Name} \"{Values[index]}\".");

    public ContentException Fault(string message) => new(File, Number, 1, message);
}
