namespace Tallbrook.Engine.Graphics;

/// <summary>A component that shows a picture, and knows which before it is drawn.</summary>
public interface IPictured
{
    Texture? Picture { get; }
}
