using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// Designer data that others refer to by name. There is one object for each file, shared by everybody for the whole run;
/// whoever wants to change one for himself takes a <see cref="Clone"/>.
/// </summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>A new asset of the same class with the same data. It shares the assets that the data refers to.</summary>
    public DataAsset Clone()
    {
        DataAsset clone = (DataAsset)DesignerType.Copy(this);
        clone.Name = Name;
        clone.OnLoaded();
        return clone;
    }

    /// <summary>Runs once the asset has its data and everything that the data refers to.</summary>
    protected internal virtual void OnLoaded()
    {
    }
}
