namespace Tallbrook.Board.Model.Components;

/// <summary>However many items of the chain a level places, they ask for one.</summary>
public sealed class SingleGoalPerChain : TemplateComponent<SingleGoalPerChain>, IQuietComponent;
