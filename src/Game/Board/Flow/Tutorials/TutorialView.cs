using Tallbrook.Board.View;

namespace Tallbrook.Board.Flow;

/// <summary>What tutorials are shown with.</summary>
public sealed class TutorialView : BoardSceneComponent<TutorialView>;
