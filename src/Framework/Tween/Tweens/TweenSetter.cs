using System.Numerics;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>Writes the value of a tween to whatever it moves; called once a frame on the main thread.</summary>
/// <param name="cp">The block given with the setter. It and the data hold only during the call.</param>
/// <param name="prev">The value of the call before; at first the start value.</param>
public delegate void TweenSetter(in ContextParams cp, in NativeTweenData data, Vector4 prev, Vector4 current);
