using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>A graphic that tints itself.</summary>
public interface IColor
{
    void SetColor(Color color);
}
