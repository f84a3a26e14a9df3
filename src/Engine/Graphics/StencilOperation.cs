namespace Tallbrook.Engine.Graphics;

/// <summary>What happens to the writable bits of the stencil. Materials store the values.</summary>
public enum StencilOperation : byte
{
    Keep = 0,
    Replace = 2,
}
