/*
 * Supplies JTAnimationBase with moves and jumps in local position. Each move names only its
 * target, so it relies on the base class having put the object at the other end first.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

/// <summary>Moves its object between two places within the parent.</summary>
public sealed class JTPositionAnimation : JTAnimationBase
{
    public Vector3 StartPosition { get; set; }

    public Vector3 EndPosition { get; set; }

    /// <summary>
    /// Takes the place of this moment; during a pass that is a point on the way.
    /// </summary>
    public void RecordStartPosition() => StartPosition = Transform.LocalPosition;

    public void RecordEndPosition() => EndPosition = Transform.LocalPosition;

    protected override TweenHandle InitiateAnimation() => Transform.JTLocalMove(EndPosition, Duration, Ease);

    protected override TweenHandle InitiateAnimationReversed() => Transform.JTLocalMove(StartPosition, Duration, Ease);

    protected override void GoToStartState() => Transform.LocalPosition = StartPosition;

    protected override void GoToEndState() => Transform.LocalPosition = EndPosition;
}
