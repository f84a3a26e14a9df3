namespace Tallbrook.Board.Flow;

/// <summary>Shows the goals above the dark, until a tap or the timer ends it.</summary>
public sealed class GoalTutorial : Tutorial
{
    public override void Start()
    {
        ShowContent(showOverlay: true);
        HighlightGoals();
        base.Start();
    }
}
