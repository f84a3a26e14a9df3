using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Lets data name the <see cref="AssetPointer"/> that has the asset's name.</summary>
public sealed class AssetPointerSO : DataAsset
{
    /// <summary>Whether every access is logged.</summary>
    [Designer]
    public bool Log { get; set; }

    public AssetPointer Pointer => AssetPointer.GetOrCreate(Name);

    public EngineObject? Value => Pointer.Value;

    public void SetValue(EngineObject? obj)
    {
        if (Log)
            EngineLog.Error($"Setting value of {Name} to {obj}");
        Pointer.SetValue(obj);
    }

    /// <inheritdoc cref="AssetPointer.GetValue{T}"/>
    public T GetValue<T>()
    {
        T value = Pointer.GetValue<T>();
        if (Log)
            EngineLog.Error($"Getting value of {Name} which is {value}");
        return value;
    }
}
