namespace Tallbrook.Engine.Graphics;

/// <summary>Numbers the names of material properties, so that they are looked up by number.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> s_ids = [];
    private static readonly List<string> s_names = [];

    public static readonly int MainTexture = Id("_MainTex");
    public static readonly int Color = Id("_Color");

    /// <summary>The same number for the same name for the whole run; never stored.</summary>
    public static int Id(string name)
    {
        if (!s_ids.TryGetValue(name, out int id))
        {
            id = s_names.Count;
            s_names.Add(name);
            s_ids.Add(name, id);
        }

        return id;
    }

    public static string NameOf(int id) => s_names[id];
}
