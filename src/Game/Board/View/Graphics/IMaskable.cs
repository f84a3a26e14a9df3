using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>A graphic that can be a mask, or be cut by one.</summary>
public interface IMaskable
{
    void SetMask(MaskMode mode, MaskChannel channel);
}
