/*
 * Lays out a grid with one row for each button look found in the assets and three columns: normal,
 * held down and disabled. A new look asset gets its row without a change here.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Every look of a button: one to press, one held down and one that is disabled.</summary>
internal static class ButtonsPage
{
    private const float Pitch = 260f;

    [GalleryPage("buttons")]
    public static void Build()
    {
        Canvas canvas = UiParts.AddCanvas("Buttons", ViewCamera.Add(10f));
        ViewCamera.Main.Background = UiParts.Cream;
        IReadOnlyList<ButtonLook> looks = EngineHost.Current.Assets.GetAll<ButtonLook>("look");
        // Centres the rows on zero: three looks start at (3 - 1) / 2 * 260 = 260 and go on to 0
        // and -260.
        float y = (looks.Count - 1) / 2f * Pitch;
        foreach (ButtonLook look in looks)
        {
            // Columns -1, 0 and 1 lie at x = -350, 0 and 350. The array is filled at once, so Add
            // reads y before it moves to the next row.
            Button[] buttons = [.. Enumerable.Range(-1, 3).Select(Add)];
            foreach (Button button in buttons)
                button.Content!.AddText("Play", new Vector2(0f, 10f), 64f, UiParts.OnBlue);
            ((IPointerHandler)buttons[1]).OnPointerDown(Vector2.Zero);
            buttons[2].IsInteractable = false;
            y -= Pitch;

            Button Add(int column) =>
                canvas.Transform.AddButton(look.Name, new Vector2(column * 350f, y), new Vector2(320f, 170f));
        }
    }
}
