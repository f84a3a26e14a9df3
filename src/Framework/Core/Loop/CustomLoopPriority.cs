namespace Tallbrook.Framework.Core;

/// <summary>The order of callbacks inside one stage; lower runs first.</summary>
public enum CustomLoopPriority
{
    Critical,
    VeryHigh,
    High,
    Normal,
    Low,
    VeryLow,
}
