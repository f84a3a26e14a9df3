/*
 * Splits the text at white space and walks it once, collecting notes in the order they are read;
 * each token but a bar line takes one step. AddChord gives the notes of a token the same step and
 * strength, and Frequency turns each into hertz. The nested Reader sends JSON strings through the
 * same constructor, so a bad note surfaces as a JsonException.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>
/// Notes as text, one step each: <c>C4</c>, <c>F#5</c>, <c>Bb3</c> or a frequency such as <c>440</c>; <c>C4+E4</c>
/// together; <c>-</c> holds on, <c>.</c> rests; <c>!</c> after a note plays it louder, <c>?</c> softer; <c>|</c> is for
/// the eye only.
/// </summary>
[JsonConverter(typeof(Reader))]
internal sealed class Score
{
    /// <summary>
    /// The index is the semitone above C: blanks stand for the black keys, so E is 4, F is 5 and A
    /// is 9.
    /// </summary>
    private const string NaturalNotes = "C D EF G A B";

    private readonly List<ScoreNote> m_notes = [];

    /// <exception cref="JsonException">Names the note that can't be read.</exception>
    public Score(string text)
    {
        int step = 0;
        int chordStart = 0;
        foreach (string token in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (token == "|")
                continue;
            if (token == "-")
            {
                for (int i = chordStart; i < m_notes.Count; i++)
                    m_notes[i] = m_notes[i] with { Steps = m_notes[i].Steps + 1 };
            }
            else
            {
                // A rest moves this past the last note, so a hold after it lengthens nothing: in
                // C4+E4 - . - both notes get 2 steps, and the last sign only takes time.
                chordStart = m_notes.Count;
                if (token != ".")
                    AddChord(token, step);
            }

            step++;
        }

        if (m_notes.Count == 0)
            throw new JsonException("There is no note.");
    }

    public IReadOnlyList<ScoreNote> Notes => m_notes;

    private void AddChord(string token, int step)
    {
        // The mark ends the token and counts for the whole chord; inside one, as in C4!+E4, the
        // note can't be read.
        float strength = token[^1] switch { '!' => 1.4f, '?' => 0.6f, _ => 1f };
        string notes = token.TrimEnd('!', '?');
        foreach (string note in notes.Split('+'))
            m_notes.Add(new ScoreNote(step, 1, Frequency(note), strength));
    }

    private static double Frequency(string note)
    {
        if (double.TryParse(note, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double hz) && hz is >= 10 and <= 20000)
            return hz;

        int semitone = note.Length > 1 ? NaturalNotes.IndexOf(note[0]) : -1;
        int sign = note.Length > 2 ? note[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0;
        if (semitone < 0 || !int.TryParse(note.AsSpan(sign == 0 ? 1 : 2), NumberStyles.None, CultureInfo.InvariantCulture, out int octave) || octave > 9)
            throw new JsonException($"'{note}' is no note.");
        // A4, semitone 9 of octave 4, is the reference. Bb3 gives (11 - 1 - 9) / 12 + 3 - 4, about
        // -0.917 octaves, or 233 Hz.
        return 440.0 * Math.Pow(2.0, (semitone + sign - 9) / 12.0 + octave - 4);
    }

    private sealed class Reader : JsonConverter<Score>
    {
        public override Score Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String ? new Score(reader.GetString()!) : throw new JsonException("Notes are text.");

        public override void Write(Utf8JsonWriter writer, Score value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }
}
