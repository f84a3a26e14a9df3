using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Render;

public static class MiscExtensions
{
    /// <summary>Raises the event only if it has callbacks by design; listeners that came while the game runs are no reason.</summary>
    public static void InvokeIfNotEmpty<T>(this DesignerEvent<T> evt, T value)
    {
        if (evt.BoundCount > 0)
            evt.Invoke(value);
    }
}
