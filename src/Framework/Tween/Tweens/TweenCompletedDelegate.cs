using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>Told that a tween completed or ended.</summary>
/// <param name="contextParams">The block given with the callback.</param>
public delegate void TweenCompletedDelegate(ContextParams contextParams);
