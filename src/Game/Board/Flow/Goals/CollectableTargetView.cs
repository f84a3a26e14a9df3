using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Flow;

/// <summary>A place that collected items fly to.</summary>
public class CollectableTargetView : Component
{
    public Transform TargetTransform { get; set; } = null!;

    public virtual Vector3 GetTargetWorldPosition() => TargetTransform.Position;
}
