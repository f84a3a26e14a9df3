namespace Tallbrook.Board.Flow;

/// <summary>Shows the goals above the dark, until a tap or the timer ends it.</summary>
public sealed class GoalTutorial : Tutorial
{
    /// <summary>The player's second move can wait until he knows what it is for.</summary>
    public override void BeginWaitForStabilization() => DisableAllSlots();

    public override void Start()
    {
        ShowContent(showOverlay: true);
        HighlightGoals();
        base.Start();
    }
}
