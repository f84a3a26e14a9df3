namespace Tallbrook.Framework.Memory;

/// <summary>How long an allocation lives.</summary>
public enum Allocator : byte
{
    /// <summary>Like <see cref="Persistent"/>.</summary>
    None = 0,

    /// <summary>
    /// Until the next frame's promise stage. Such memory must not be kept across an await.
    /// </summary>
    Temp = 5,

    /// <summary>Until it is freed.</summary>
    Persistent = 10,
}
