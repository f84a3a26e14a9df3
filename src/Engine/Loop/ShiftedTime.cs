namespace Tallbrook.Engine.Loop;

/// <summary>The machine's time on another date.</summary>
public sealed class ShiftedTime(TimeSpan shift) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + shift;
}
