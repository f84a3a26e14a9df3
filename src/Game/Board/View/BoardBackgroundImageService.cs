using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Knows the picture behind the board: that of the town's area in which the player builds.</summary>
public sealed class BoardBackgroundImageService : Service<BoardBackgroundImageService>
{
    /// <summary>Null until the first picture has been loaded.</summary>
    public Sprite? CurrentSprite => throw new NotImplementedException();
}
