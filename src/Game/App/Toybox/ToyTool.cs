/*
 * Ties a button to a count of uses: each click takes one off and then runs the given action. Show
 * is the one place that changes m_left, so that number, badge and button stay in step.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Toybox;

/// <summary>A tool below the board that can be used a few times a round.</summary>
internal sealed class ToyTool
{
    private const int UsesPerRound = 3;

    private readonly Button m_button;
    private readonly UiText m_number;
    private int m_left;

    public ToyTool(Transform row, string icon, Action use)
    {
        m_button = row.AddButton("button_blue", Vector2.Zero, new Vector2(178f, 172f));
        m_button.Content!.AddImage("ui/" + icon, new Vector2(0f, 8f));
        UiImage badge = m_button.Transform.AddImage("ui/count_badge", new Vector2(64f, -66f));
        m_number = badge.Transform.AddText("", Vector2.Zero, 40f, UiParts.OnGreen);
        m_button.Clicked.Add(() =>
        {
            Show(m_left - 1);
            use();
        });
    }

    /// <summary>
    /// Needed before the first use, since the count starts at 0. Three clicks then take it from 3
    /// to 0, where the button goes dead.
    /// </summary>
    public void Refill() => Show(UsesPerRound);

    private void Show(int left)
    {
        m_left = left;
        m_number.SetText(left);
        m_button.IsInteractable = left > 0;
    }
}
