using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <param name="cp">What was handed over when the callback was scheduled; changes are kept for its next run.</param>
/// <param name="step">The step that runs the callback.</param>
/// <param name="now">The time for which the callback was scheduled, in milliseconds of the loop.</param>
/// <param name="repeat">
/// Milliseconds from <paramref name="now"/> to the next run, <see cref="FixedLoop.RepeatNextUpdate"/> or, if it isn't
/// set, <see cref="FixedLoop.DontRepeat"/>.
/// </param>
public delegate void FixedLoopCallback(FixedLoop timer, ref ContextParams cp, int step, long now, ref long repeat);
