namespace Tallbrook.Framework.Core;

/// <summary>How the delay grows from one retry to the next.</summary>
public enum RetryBackoffType
{
    Constant,
    Linear,
    Exponential,
}
