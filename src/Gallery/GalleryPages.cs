using System.Reflection;
using Tallbrook.App;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.Gallery;

/// <summary>The pages on which one looks at each thing alone.</summary>
public static class GalleryPages
{
    private static readonly Dictionary<string, MethodInfo> s_pages = (
        from type in typeof(GalleryPages).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
        let page = method.GetCustomAttribute<GalleryPageAttribute>()
        where page is not null
        select KeyValuePair.Create("gallery/" + page.Name, method)).ToDictionary();

    public static IEnumerable<string> Names => s_pages.Keys.Order(StringComparer.Ordinal);

    /// <summary>Starts the engine on the page instead of the game.</summary>
    /// <param name="name">One of the <see cref="Names"/>.</param>
    public static void Open(EngineHost host, string name) => TallbrookGame.Start(host, name, () => Build(s_pages[name].CreateDelegate<Action>()).Forget());

    /// <summary>The pictures that services load late are there before the page, as in the game behind the splash.</summary>
    private static async Promise Build(Action page)
    {
        EngineHost.Current.Assets.WaitForLoads();
        await Promise.NextFrame();
        page();
    }
}
