using System.Globalization;
using System.Numerics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Input;

/// <summary>
/// Pointer actions that play by themselves. One stands on each line, with its time in seconds since the start and its
/// place in pixels from the window's top left corner, as one reads it off a picture:
/// <code>
/// 0.5  click 360 640
/// 1.2  drag  100 400  180 400    # from, to
/// 2    press 10 10
/// 2.5  move  20 10
/// 3    release 20 10
/// </code>
/// </summary>
public sealed class PointerScript
{
    private const float DragStepSeconds = 0.05f;

    private readonly Step[] m_steps;
    private int m_next;

    private PointerScript(Step[] steps) => m_steps = steps;

    /// <exception cref="FormatException">The message names the file and the line.</exception>
    public static PointerScript Parse(string text, string fileName)
    {
        List<Step> steps = [];
        int lineNumber = 0;
        foreach (string line in text.Split('\n'))
        {
            lineNumber++;
            string[] words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                steps.AddRange(Read(words) ?? throw new FormatException($"{fileName}({lineNumber}): not a pointer action: {line.Trim()}"));
        }

        // A drag may reach into the actions after it.
        return new PointerScript([.. steps.OrderBy(s => s.Time)]);
    }

    /// <summary>Hands over what is due. Called before each frame.</summary>
    public void Play(EngineHost host)
    {
        for (; m_next < m_steps.Length && m_steps[m_next].Time <= host.Clock.RealTimeSinceStart; m_next++)
        {
            Vector2 point = host.View.FromWindow(m_steps[m_next].Point);
            if (m_steps[m_next].Kind == InputEventKind.PointerPressed)
                host.Input.PressPointer(point);
            else if (m_steps[m_next].Kind == InputEventKind.PointerReleased)
                host.Input.ReleasePointer(point);
            else
                host.Input.MovePointer(point);
        }
    }

    private static Step[]? Read(string[] words) => (words.ElementAtOrDefault(1), Numbers(words)) switch
    {
        ("press", [float time, float x, float y]) => [new(time, InputEventKind.PointerPressed, new(x, y))],
        ("move", [float time, float x, float y]) => [new(time, InputEventKind.PointerMoved, new(x, y))],
        ("release", [float time, float x, float y]) => [new(time, InputEventKind.PointerReleased, new(x, y))],
        ("click", [float time, float x, float y]) =>
        [
            new(time, InputEventKind.PointerPressed, new(x, y)),
            new(time, InputEventKind.PointerReleased, new(x, y)),
        ],
        ("drag", [float time, float x, float y, float toX, float toY]) =>
        [
            new(time, InputEventKind.PointerPressed, new(x, y)),
            new(time + DragStepSeconds, InputEventKind.PointerMoved, new((x + toX) / 2f, (y + toY) / 2f)),
            new(time + (2f * DragStepSeconds), InputEventKind.PointerMoved, new(toX, toY)),
            new(time + (3f * DragStepSeconds), InputEventKind.PointerReleased, new(toX, toY)),
        ],
        _ => null,
    };

    /// <summary>All words but the second, which is the action; null when one is no number.</summary>
    private static float[]? Numbers(string[] words)
    {
        List<float> numbers = [];
        for (int i = 0; i < words.Length; i++)
        {
            if (i == 1)
                continue;
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out float number) || !float.IsFinite(number))
                return null;
            numbers.Add(number);
        }

        return [.. numbers];
    }

    private readonly record struct Step(float Time, InputEventKind Kind, Vector2 Point);
}
