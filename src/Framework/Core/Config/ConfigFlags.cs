namespace Tallbrook.Framework.Core;

/// <summary>How <see cref="Config"/> writes a value, and which repositories a read may ask.</summary>
[Flags]
public enum ConfigFlags : uint
{
    None = 0,

    /// <summary>The write may replace an existing value.</summary>
    Override = 1,

    /// <summary>The save file takes part.</summary>
    Persistent = 2,

    /// <summary>The key's listeners hear of a new or changed value.</summary>
    Notify = 4,

    Default = Override | Persistent | Notify,
    DontSave = Override | Notify,
    DontNotify = Override | Persistent,
    Runtime = Notify,

    /// <summary>The first bit that repositories may use for flags of their own.</summary>
    CustomBitsStart = 16,
}
