using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Composite;

/// <summary>Lies under the items of its cell, and breaks when they are matched or blasted. It is thin at level 1 and thick at 2.</summary>
public sealed class Ice : TemplateComponent<Ice>;
