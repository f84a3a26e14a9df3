using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// Everything that the game loads or registers by name: sprites, fonts, sounds, clips, designer data, templates. An
/// asset is known by its type and its path without extension, is made at its first use and exists once.
/// </summary>
public sealed class AssetStore(string folder)
{
    /// <summary>Templates of every class are one kind, whichever class is added first.</summary>
    private readonly Dictionary<Type, AssetKind> m_kinds = new() { [typeof(Template)] = new AssetKind(null) };
    private readonly List<IAssetRequest> m_requests = [];

    /// <summary>The folder that the content builder filled.</summary>
    public string Folder { get; } = folder;

    /// <summary>
    /// Whether somebody will look at the pictures. Late loads then wait until these are read; without it they end
    /// exactly one frame later.
    /// </summary>
    public bool HasPictures { get; internal set; }

    /// <summary>Takes the loader for all assets of type T and of the types derived from it.</summary>
    public void Register<T>(IAssetLoader loader)
        where T : EngineObject => m_kinds.Add(typeof(T), new AssetKind(loader));

    /// <summary>Makes a T from each file with the extension in the sub-folder of <see cref="Folder"/>.</summary>
    /// <param name="read">Gets the asset's name and the path of its file.</param>
    public void Register<T>(string subFolder, string extension, Func<string, string, T> read)
        where T : EngineObject => Register<T>(new FileLoader(Path.Combine(Folder, subFolder), extension, read));

    /// <summary>Adds an asset that code made, such as a template, under its own name.</summary>
    public void Add<T>(T asset)
        where T : EngineObject
    {
        if (!TryFindKind(typeof(T), out AssetKind? kind))
            m_kinds.Add(typeof(T), kind = new AssetKind(null));
        if (!kind.Entries.TryAdd(asset.Name, new AssetEntry { Asset = asset, IsKept = true }))
            throw new AssetException($"There are two assets {Describe(typeof(T), asset.Name)}.");
    }

    /// <exception cref="AssetException">There is no such asset, or it can't be read.</exception>
    public T Get<T>(string name)
        where T : EngineObject =>
        TryGet(name, out T? asset) ? asset : throw new AssetException($"There is no asset {Describe(typeof(T), name)}.");

    /// <summary>False if there is no asset of that type and name; one that can't be read is an error all the same.</summary>
    public bool TryGet<T>(string name, [NotNullWhen(true)] out T? asset)
        where T : EngineObject
    {
        asset = (T?)Find(typeof(T), name);
        return asset is not null;
    }

    /// <summary>Every T in the folder and below it, in the order of their paths; "" means all.</summary>
    public IReadOnlyList<T> GetAll<T>(string folder = "")
        where T : EngineObject
    {
        if (!TryFindKind(typeof(T), out AssetKind? kind))
            return [];
        string prefix = folder.Length == 0 || folder.EndsWith('/') ? folder : folder + "/";
        List<T> assets = [];
        foreach (string name in kind.Entries.Keys.Where(n => n.StartsWith(prefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray())
        {
            if (TryGet(name, out T? asset))
                assets.Add(asset);
        }

        return assets;
    }

    /// <summary>Loads while the game goes on. The request ends in a later frame, never inside this call.</summary>
    public AssetRequest<T> LoadLater<T>(string name)
        where T : EngineObject
    {
        Task preparation = Task.CompletedTask;
        AssetEntry? entry = null;
        if (TryFindKind(typeof(T), out AssetKind? kind) && kind.Entries.TryGetValue(name, out entry))
        {
            entry.Requests++;
            preparation = kind.Prepare(name);
        }

        AssetRequest<T> request = new(name, preparation, () => FinishRequest<T>(kind, entry, name), () => Release(entry));
        m_requests.Add(request);
        return request;
    }

    /// <summary>Blocks until the next frame can end all late loads and show all pictures. For simulated time, in which they would take minutes.</summary>
    public void WaitForLoads()
    {
        EngineHost.Current.Display.WaitForPictures();
        foreach (IAssetRequest request in m_requests)
            Task.WaitAny(request.Preparation);
    }

    /// <summary>The asset of a type that is only known at run time, or null.</summary>
    internal EngineObject? Find(Type type, string name)
    {
        if (!TryFindKind(type, out AssetKind? kind) || !kind.Entries.TryGetValue(name, out AssetEntry? entry))
            return null;
        entry.IsKept = true;
        EngineObject asset = Load(type, kind, entry, name);
        return type.IsInstanceOfType(asset) ? asset : null;
    }

    /// <summary>Ends the requests whose preparation is over. Those that their callbacks make wait for the next frame.</summary>
    internal void Step()
    {
        int count = m_requests.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            IAssetRequest request = m_requests[i];
            if (!TryFinish(request))
                m_requests[kept++] = request;
        }

        m_requests.RemoveRange(kept, count - kept);
    }

    private static bool TryFinish(IAssetRequest request)
    {
        try
        {
            return request.TryFinish();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            return true;
        }
    }

    private static T FinishRequest<T>(AssetKind? kind, AssetEntry? entry, string name)
        where T : EngineObject =>
        (kind is null || entry is null ? null : Load(typeof(T), kind, entry, name) as T)
        ?? throw new AssetException($"There is no asset {Describe(typeof(T), name)}.");

    private static EngineObject Load(Type type, AssetKind kind, AssetEntry entry, string name)
    {
        if (entry.Asset is { IsDestroyed: false } loaded)
            return loaded;
        try
        {
            return entry.Asset = kind.Load(name);
        }
        catch (Exception exception)
        {
            throw new AssetException($"The asset {Describe(type, name)} can't be read: {exception.Message}", exception);
        }
    }

    /// <summary>Forgets the asset after its last request, unless somebody got it for good.</summary>
    private static void Release(AssetEntry? entry)
    {
        if (entry is not null && --entry.Requests == 0 && !entry.IsKept)
            entry.Asset = null;
    }

    private static string Describe(Type type, string name) => $"\"{name}\" of type {type.Name}";

    private bool TryFindKind(Type type, [NotNullWhen(true)] out AssetKind? kind)
    {
        kind = null;
        for (Type? t = type; t is not null; t = t.BaseType)
        {
            if (m_kinds.TryGetValue(t, out kind))
                return true;
        }

        return false;
    }
}
