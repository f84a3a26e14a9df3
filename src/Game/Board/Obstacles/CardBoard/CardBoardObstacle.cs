using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

/// <summary>Marks the templates of cardboard boxes.</summary>
public sealed class CardBoardObstacle : TemplateComponent<CardBoardObstacle>, IQuietComponent;
