using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Lends the renderers that the board's pictures are drawn with.</summary>
public sealed class SpriteRendererPool : BoardSceneComponent<SpriteRendererPool>
{
    /// <summary>A renderer as good as new.</summary>
    public SpriteMeshRenderer Rent() => throw new NotImplementedException();

    /// <summary>Takes a renderer back. A second time is logged and does nothing.</summary>
    public void Release(SpriteMeshRenderer renderer) => throw new NotImplementedException();

    /// <summary>Takes back all that are still out.</summary>
    public void ResetPool() => throw new NotImplementedException();
}
