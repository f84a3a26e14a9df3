using System.Numerics;

namespace Tallbrook.Board.View;

/// <summary>A graphic that wants to know how large it is drawn.</summary>
public interface IScalable
{
    void SetScale(Vector3 scale);
}
