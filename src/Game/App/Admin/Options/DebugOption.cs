/*
 * Builds the rows of the debug panel from delegates. A row's Draw paints its controls and reacts
 * to them in the same call, and it reads the value anew each time, so a row keeps no copy that
 * could go stale. For chooses the kind of row from the type of a Variable and sends the writes of
 * its typed rows through one local function. Whole numbers and floats both end up in Stepped,
 * which works in doubles.
 */
using System.Globalization;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

/// <summary>One row of the <see cref="DebugPanel"/>.</summary>
public sealed record DebugOption(string Label, string Category, int Priority, Action<Gui> Draw)
{
    private const float StepWidth = 56f;
    private const float ValueWidth = 90f;

    public static DebugOption Method(string label, string category, int priority, Action run) => new(label, category, priority, gui =>
    {
        if (gui.Button(label))
            run();
    });

    public static DebugOption Switch(string label, string category, int priority, Func<bool> read, Action<bool> write) =>
        new(label, category, priority, gui =>
        {
            // Toggle returns the state after this draw, so a difference from the value passed in
            // means that it was clicked.
            bool value = read();
            if (gui.Toggle(value, label) != value)
                write(!value);
        });

    public static DebugOption Number(string label, string category, int priority, Func<int> read, Action<int> write) =>
        Stepped(label, category, priority, 1, () => read(), value => write((int)value));

    /// <summary>A number stays within the variable's range, where it has one.</summary>
    public static DebugOption For(Variable variable, Action? changed = null)
    {
        string label = variable.DisplayName.Length > 0 ? variable.DisplayName : variable.Name;
        (string category, int priority) = (variable.DisplayGroup, variable.DisplayOrder);
        // An int with Min 0 and Max 0 counts as unbounded, while one with 0 and 50 turns 55 into
        // 50. A float moves by 2% of its range: from 0 to 10 a step is 0.2, and the +10 button
        // adds 2.
        return variable switch
        {
            IntVariable number => Number(label, category, priority, () => number.Value, value =>
                Write(number.Min < number.Max ? Math.Clamp(value, number.Min, number.Max) : value)),
            FloatVariable number => Stepped(label, category, priority, (number.Max - number.Min) * 0.02, () => number.Value, value =>
                Write(Math.Clamp((float)value, number.Min, number.Max))),
            BoolVariable flag => Switch(label, category, priority, () => flag.Value, value => Write(value)),
            _ => new DebugOption(label, category, priority, gui =>
            {
                gui.Label(label);
                variable.DrawEditor(gui);
            }),
        };

        void Write(object value)
        {
            // The value is stored before the callback runs, so the callback already sees the new
            // one.
            variable.SetValueAsObject(value);
            changed?.Invoke();
        }
    }

    private static DebugOption Stepped(string label, string category, int priority, double step, Func<double> read, Action<double> write) =>
        new(label, category, priority, gui =>
        {
            using Gui.Group row = gui.Horizontal();
            gui.Label(label);
            gui.Label(read().ToString("0.###", CultureInfo.InvariantCulture), ValueWidth, isBold: true);
            foreach (int steps in (ReadOnlySpan<int>)[-10, -1, 1, 10])
            {
                // The format writes the sign out, as in "+10" and "-1". The value is read again at
                // the click, and the limits are left to the write delegate.
                if (gui.Button(steps.ToString("+0;-0", CultureInfo.InvariantCulture), StepWidth))
                    write(read() + (steps * step));
            }
        });
}
