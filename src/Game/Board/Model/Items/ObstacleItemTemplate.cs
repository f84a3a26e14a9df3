namespace Tallbrook.Board.Model;

/// <summary>Marks the templates of obstacles.</summary>
public sealed class ObstacleItemTemplate : ItemTemplate;
