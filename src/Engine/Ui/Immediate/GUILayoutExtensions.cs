/*
 * Shows a button that opens a scrolling list of options, keeping its state in the caller's two ref
 * arguments.
 */
namespace Tallbrook.Engine.Ui;

public static class GUILayoutExtensions
{
    /// <returns>The option that has just been chosen, or null.</returns>
    public static string? Dropdown(
        this Gui gui, string? label, string? selected, IReadOnlyList<string?> options, ref bool isDropdownOpen, ref float scrollPosition)
    {
        using Gui.Group row = gui.Horizontal();
        if (!string.IsNullOrEmpty(label))
            gui.Label(label, Gui.Fit);
        using Gui.Group column = gui.Vertical();
        // A click flips the flag, so the same button opens and closes the list.
        isDropdownOpen ^= gui.Button(selected, isChosen: isDropdownOpen);
        if (!isDropdownOpen)
            return null;
        using Gui.Group list = gui.Scroll(ref scrollPosition, (options.Count + 1) * Gui.RowHeight, isBox: true);
        string? choice = null;
        foreach (string? option in options)
        {
            if (!string.IsNullOrWhiteSpace(option) && gui.Button(option))
            {
                // The loop goes on after a choice, so the rows below it still show in this run.
                choice = option;
                isDropdownOpen = false;
            }
        }

        return choice;
    }
}
