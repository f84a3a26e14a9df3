using JetBrains.Annotations;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Lends renderers that are as good as new.</summary>
[PublicAPI]
public interface ISpriteRendererPool
{
    SpriteMeshRenderer Rent();

    void Release(SpriteMeshRenderer instance);
}
