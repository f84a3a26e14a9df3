namespace Tallbrook.Framework.Core;

/// <summary>
/// Where scene changes offer time for garbage collection. The runtime of this build chooses its own moments, so the
/// offers are declined.
/// </summary>
public static class GCUtility
{
    public static void SetManualMode(bool manual)
    {
    }

    public static void CollectIncremental(long nanoseconds)
    {
    }
}
