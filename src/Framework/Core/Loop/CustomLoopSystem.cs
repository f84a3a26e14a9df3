namespace Tallbrook.Framework.Core;

/// <summary>A callback that a stage runs once a frame.</summary>
/// <param name="LoopType">Names the callback to whoever removes it.</param>
public readonly record struct CustomLoopSystem(
    PlayerLoopInjectPoint InjectPoint, Type LoopType, Action Callback, CustomLoopPriority Priority);
