namespace Tallbrook.Framework.Tween;

public enum TweenLoopType
{
    None = 0,

    /// <summary>Every pass begins at the start value.</summary>
    Restart = 1,

    /// <summary>Every other pass leads back.</summary>
    Yoyo = 2,
}
