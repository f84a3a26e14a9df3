namespace Tallbrook.Framework.Core;

public static class ConfigFlagsExtensions
{
    private static readonly ConfigFlags[] s_named = [ConfigFlags.Override, ConfigFlags.Persistent, ConfigFlags.Notify];

    public static bool Contains(this ConfigFlags flags, ConfigFlags flag) => (flags & flag) == flag;

    /// <summary>For example "Override | Notify". Bits of repositories aren't named.</summary>
    internal static string ToNames(this ConfigFlags flags) =>
        flags == ConfigFlags.None ? "None" : string.Join(" | ", s_named.Where(flag => flags.Contains(flag)).Select(NameOf));

    /// <summary>This flag has two names.</summary>
    private static string NameOf(ConfigFlags flag) => flag == ConfigFlags.Notify ? nameof(ConfigFlags.Notify) : flag.ToString();
}
