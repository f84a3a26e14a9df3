/*
 * Writes a timeline's own events as the JSON text that the Apple haptics engine plays, followed by
 * its intensity and sharpness curves if it uses them. ToAHAP opens and closes the document, while
 * the helpers each add whole objects to the array that is open at that point. Times within the
 * timeline are multiplied by the timescale; the start time is added as it comes, so the caller
 * must have scaled it already.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Platform;

/// <summary>Renders timelines for both kinds of devices.</summary>
public static partial class HapticTimelineUtility
{
    private const int MostCurveKeys = 16;
    /// <summary>
    /// With a default of 1, a key at 0.995 counts as unchanged and one at 0.98 doesn't.
    /// </summary>
    private const float FlatTolerance = 0.01f;

    /// <summary>The pattern document of the timeline's own events.</summary>
    public static string ToAHAP(HapticTimeline timeline, float startTime, float timescale)
    {
        ArrayBufferWriter<byte> buffer = new();
        // The writer must be disposed before the buffer is read, since only then has it flushed
        // everything into it.
        using (Utf8JsonWriter writer = new(buffer, new JsonWriterOptions { Indented = true, IndentSize = 4 }))
        {
            writer.WriteStartObject();
            writer.WriteString("Version", "1.0");
            writer.WriteStartArray("Pattern");
            foreach (HapticEvent e in timeline.Events.Where(static e => !e.IsSubTimeline))
                WriteEvent(writer, e, startTime, timescale);
            if (timeline.UseCurve)
            {
                // Intensity is multiplied by its curve, so 1 changes nothing; sharpness has its
                // curve added, so there it is 0, and negative values are allowed.
                WriteCurve(writer, "HapticIntensityControl", timeline.IntensityCurve, startTime, timescale, defaultValue: 1f, min: 0f, max: 1f);
                WriteCurve(writer, "HapticSharpnessControl", timeline.SharpnessCurve, startTime, timescale, defaultValue: 0f, min: -1f, max: 1f);
            }

            writer.WriteEndArray();
            writer.WriteEndObject();
        }

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>Writes nothing for a curve that changes nothing.</summary>
    public static void WriteCurve(
        Utf8JsonWriter writer, string parameterId, Curve curve, float startTime, float timescale, float defaultValue, float min, float max)
    {
        ReadOnlySpan<Keyframe> keys = curve.Keys;
        // A curve with fewer than two keys has no course and is skipped, as it is for waveforms.
        // Two keys are skipped if both are near the default: 1 and 0.995 write nothing, 1 and 0.5
        // do. From three keys on, the curve is written without this check.
        if (keys.Length < 2 || (keys is [var first, var last] && IsDefault(first) && IsDefault(last)))
            return;
        if (keys.Length > MostCurveKeys)
            EngineLog.Error($"HapticTimelineUtility.WriteCurve: More curve samples than 16 are not supported ({keys.Length}). Curve: {parameterId}");
        writer.WriteStartObject();
        writer.WriteStartObject("ParameterCurve");
        writer.WriteString("ParameterID", parameterId);
        // The control points count from this time, so the start isn't added to them again. With a
        // start of 0.5 and a timescale of 2, a key at 1 is written as 2 and takes effect at 2.5
        // seconds.
        writer.WriteNumber("Time", startTime);
        writer.WriteStartArray("ParameterCurveControlPoints");
        foreach (Keyframe key in keys)
        {
            // A key before zero moves to zero. Its value is then read from the curve at that time,
            // since the key's own value belongs to the earlier one. The curve is asked in unscaled
            // seconds; only the written time is scaled.
            float time = Math.Max(key.Time, 0f);
            writer.WriteStartObject();
            writer.WriteNumber("Time", time * timescale);
            writer.WriteNumber("ParameterValue", Math.Clamp(curve.Evaluate(time), min, max));
            writer.WriteEndObject();
        }

        writer.WriteEndArray();
        writer.WriteEndObject();
        writer.WriteEndObject();

        bool IsDefault(Keyframe key) => Math.Abs(key.Value - defaultValue) <= FlatTolerance;
    }

    /// <summary>
    /// Expects no event that stands for another timeline, which ToAHAP filters out: here it would
    /// become a continuous one without a duration.
    /// </summary>
    private static void WriteEvent(Utf8JsonWriter writer, HapticEvent e, float startTime, float timescale)
    {
        writer.WriteStartObject();
        writer.WriteStartObject("Event");
        // With a start of 0.5, an event at 0.2 and a timescale of 2, this is 0.9.
        writer.WriteNumber("Time", startTime + (e.Time * timescale));
        writer.WriteString("EventType", e.IsTransient ? "HapticTransient" : "HapticContinuous");
        if (e.IsContinuous)
            writer.WriteNumber("EventDuration", e.Duration * timescale);
        writer.WriteStartArray("EventParameters");
        WriteParameter(writer, "HapticIntensity", e.Intensity);
        WriteParameter(writer, "HapticSharpness", e.Sharpness);
        writer.WriteEndArray();
        writer.WriteEndObject();
        writer.WriteEndObject();
    }

    private static void WriteParameter(Utf8JsonWriter writer, string id, float value)
    {
        writer.WriteStartObject();
        writer.WriteString("ParameterID", id);
        writer.WriteNumber("ParameterValue", value);
        writer.WriteEndObject();
    }
}
