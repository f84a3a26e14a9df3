namespace Tallbrook.Engine.Graphics;

/// <summary>How the reference and the stencil, both under the read mask, must compare. Materials store the values.</summary>
public enum StencilComparison : byte
{
    Equal = 3,
    NotEqual = 6,
    Always = 8,
}
