using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>What data lets all components of a class begin with. It bears the name of the class.</summary>
public sealed class ComponentData(string json, string source, DesignerData data) : DataAsset
{
    /// <summary>Where all of them lie.</summary>
    internal const string Folder = "components/";

    /// <summary>Faults in single fields are logged; such a field keeps what the code gave it.</summary>
    public void Fill(Component component)
    {
        try
        {
            data.Fill(component, json, source);
        }
        catch (DesignerDataException exception)
        {
            EngineLog.Error(exception.Message, this);
        }
    }
}
