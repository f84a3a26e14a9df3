namespace Tallbrook.Engine.Scene;

/// <summary>The names of the up to 32 layers by which cameras choose what they draw. Names are given on first use.</summary>
public static class ObjectLayers
{
    public const int Default = 0;

    private static readonly List<string> s_names = ["Default"];

    /// <exception cref="InvalidOperationException">All 32 layers have other names.</exception>
    public static int IndexOf(string name)
    {
        int index = s_names.IndexOf(name);
        if (index >= 0)
            return index;
        if (s_names.Count == 32)
            throw new InvalidOperationException($"There is no room for the object layer \"{name}\".");
        s_names.Add(name);
        return s_names.Count - 1;
    }

    /// <summary>A camera's mask that holds exactly the named layers.</summary>
    public static uint Mask(params ReadOnlySpan<string> names)
    {
        uint mask = 0;
        foreach (string name in names)
            mask |= 1u << IndexOf(name);
        return mask;
    }
}
