using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

/// <summary>Leaves that hang over a cell for good. They hide what lies there, and neither hold it nor shield it.</summary>
public sealed class Ivy : TemplateComponent<Ivy>;
