using Tallbrook.Board.Model;

namespace Tallbrook.Board.Flow;

/// <summary>Runs the level's tutorials one after the other. So far levels have none.</summary>
public sealed class TutorialManager : GameSystem<TutorialManager>
{
    public bool HasTutorials => false;

    public bool HasActiveTutorial => false;

    public bool IsTutorialCompleted() => true;
}
