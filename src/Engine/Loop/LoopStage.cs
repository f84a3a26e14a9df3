namespace Tallbrook.Engine.Loop;

/// <summary>
/// One stage of the frame: its callback runs first, then its sub-stages in order. <see cref="Id"/> is how others
/// find the stage to place something before, after or under it.
/// </summary>
public sealed record LoopStage(Type Id, Action? Callback = null, IReadOnlyList<LoopStage>? Stages = null)
{
    public IReadOnlyList<LoopStage> Stages { get; init; } = Stages ?? [];
}
