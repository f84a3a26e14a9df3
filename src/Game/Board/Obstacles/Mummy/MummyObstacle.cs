using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that only blasts hurt. It takes as many as its level says.</summary>
public sealed class MummyObstacle : TemplateComponent<MummyObstacle>;
