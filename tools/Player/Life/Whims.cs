/*
 * Does one random thing for each call of Follow: a click anywhere, escape, a scroll, a switch or a
 * button. PressOne evens out the button presses by counts that last as long as this object.
 */
using System.Numerics;
using Tallbrook.Engine.Input;

namespace Tallbrook.Player;

/// <summary>What a curious player does for no reason. He likes best the buttons that he has pressed least.</summary>
internal sealed class Whims(GamePlayer player, Random random)
{
    private const double DoubleClickShare = 0.2;

    /// <summary>It would end his life.</summary>
    private const string Taboo = "Reset progress";

    private readonly Dictionary<string, int> m_presses = [];

    public void Follow()
    {
        Vector2 anywhere = player.Host.View.Size * new Vector2(random.NextSingle(), random.NextSingle());
        ScreenButton[] buttons = [.. Screen.Buttons];
        // Of 20 numbers, 8 go to switches and 8 to buttons. A case whose guard fails falls to the
        // buttons too, so without switches they get 16. A blind click could hit the taboo button,
        // hence none while it is shown.
        switch (random.Next(20))
        {
            case 0 or 1 when !buttons.Any(static button => button.Name == Taboo):
                player.Click(anywhere);
                break;
            case 2:
                player.PressEscape();
                break;
            case 3:
                Scroll(anywhere);
                break;
            case > 3 and < 12 when Screen.Switches.ToArray() is [_, ..] switches:
                player.Click(switches[random.Next(switches.Length)]);
                break;
            default:
                PressOne([.. buttons.Where(static button => button.Name != Taboo)]);
                break;
        }
    }

    private void Scroll(Vector2 pixel)
    {
        InputState input = player.Host.Input;
        input.MovePointer(pixel);
        input.TurnWheel(new Vector2(0f, random.Next(-8, 9)));
        if (input.AcceptsText)
            input.TypeText("Ann");
    }

    private void PressOne(ScreenButton[] buttons)
    {
        if (buttons.Length == 0)
            return;
        // MinBy takes the first of equals, so shuffling decides ties by chance: with counts 2, 0
        // and 0, either unpressed button may come.
        random.Shuffle(buttons);
        ScreenButton button = buttons.MinBy(b => m_presses.GetValueOrDefault($"{b}"));
        m_presses[$"{button}"] = m_presses.GetValueOrDefault($"{button}") + 1;
        player.Click(button.Pixel);
        if (random.NextDouble() < DoubleClickShare)
            player.Click(button.Pixel);
    }
}
