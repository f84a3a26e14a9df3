using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>A list of assets that other data names by number. The first has the number 1.</summary>
public sealed class AssetResolver : DataAsset
{
    private static AssetResolver? s_instance;

    /// <summary>Makes this the resolver in use.</summary>
    [Designer]
    private bool m_singletonInstance;

    [Designer]
    private DataAsset?[] m_assets = [];

    public static AssetResolver Instance => s_instance.Exists() ? s_instance : throw new InvalidOperationException("Cannot find instance of AssetResolver!");

    /// <summary>Null if there is none of that number.</summary>
    public DataAsset? Resolve(int id) => m_assets.ElementAtOrDefault(id - 1) is { IsDestroyed: false } asset ? asset : null;

    /// <exception cref="KeyNotFoundException">There is none of that number.</exception>
    /// <exception cref="InvalidCastException">It is no T.</exception>
    public T Resolve<T>(int id)
        where T : DataAsset
    {
        if (id < 1 || id > m_assets.Length)
            throw new KeyNotFoundException("Requested weak asset entry does not exist (index out of range)");
        DataAsset asset = Resolve(id) ?? throw new KeyNotFoundException("Requested weak asset entry does not exist");
        return asset as T ?? throw new InvalidCastException(
            $"Requested weak asset entry exists but types do not match (Requested:{typeof(T).FullName}, Actual type:{asset.GetType().FullName})");
    }

    /// <summary>The reference remembers the answer for as long as the asset exists.</summary>
    public T Resolve<T>(WeakAssetReferenceT<T> assetRef)
        where T : DataAsset => assetRef.ResolvedAsset is { IsDestroyed: false } known ? known : assetRef.ResolvedAsset = Resolve<T>(assetRef.Id);

    protected override void OnLoaded()
    {
        if (!m_singletonInstance)
            return;
        s_instance = this;
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
    }
}

/// <summary>Names an asset of the <see cref="AssetResolver"/>.</summary>
public sealed class WeakAssetReferenceT<T>
    where T : DataAsset
{
    /// <summary>-1 names none.</summary>
    [Designer]
    public int Id { get; set; } = -1;

    public T? ResolvedAsset { get; set; }
}
