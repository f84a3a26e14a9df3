using System.Collections.Concurrent;
using System.Globalization;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Numbers the names of animator states and parameters. The number depends on the name alone, so it may be kept in
/// constants and files.
/// </summary>
public static class AnimatorHash
{
    private static readonly ConcurrentDictionary<int, string> s_names = new();

    public static int Of(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name)
            hash = (hash ^ c) * 16777619;
        int result = (int)hash;
        s_names.TryAdd(result, name);
        return result;
    }

    /// <summary>For messages: the name that gave the hash, or the number itself if none did yet.</summary>
    public static string NameOf(int hash) =>
        s_names.TryGetValue(hash, out string? name) ? name : hash.ToString(CultureInfo.InvariantCulture);
}
