using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>The picture behind the board.</summary>
public sealed class BackgroundView : BoardSceneComponent<BackgroundView>
{
    public void SetSprite(Sprite sprite) => throw new NotImplementedException();

    /// <summary>Draws the eye to the board.</summary>
    public void Desaturate() => throw new NotImplementedException();

    /// <summary>Gives the picture its colours back.</summary>
    public void Saturate() => throw new NotImplementedException();
}
