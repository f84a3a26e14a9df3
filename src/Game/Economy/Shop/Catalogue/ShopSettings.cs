using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Economy;

public sealed class ShopSettings : DataAsset
{
    public static ShopSettings Current => EngineHost.Current.Assets.TryGet("shop/ShopSettings", out ShopSettings? settings) ? settings : new();

    /// <summary>Takes the shipped catalogue even if there is a remote one.</summary>
    [Designer]
    public bool UseLocalData { get; set; }
}
