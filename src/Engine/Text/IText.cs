using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

/// <summary>A component that shows text, in the world or in a canvas.</summary>
public interface IText
{
    /// <summary>Raised inside every build of any text, when its quads are ready.</summary>
    static event Action<IText>? Rebuilt;

    TextLayout Layout { get; }

    Color Color { get; set; }

    /// <summary>Whether something has changed since the quads were built.</summary>
    bool IsStale { get; }

    /// <summary>Builds the quads anew inside this call, which takes back what effects did to them. Works on inactive objects too.</summary>
    void Rebuild();

    internal static void RaiseRebuilt(IText text) => Rebuilt?.Invoke(text);
}
