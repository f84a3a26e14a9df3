namespace Tallbrook.Board.Model.Components;

/// <summary>The items stay where they are.</summary>
public sealed class NotMovable : TemplateComponent<NotMovable>, IQuietComponent;
