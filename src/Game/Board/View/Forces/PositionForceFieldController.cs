using System.Numerics;

namespace Tallbrook.Board.View;

/// <summary>Pushes items away from the origins of the fields, or pulls them there if the strength is negative.</summary>
public sealed class PositionForceFieldController(ForceFieldManager manager) : ForceFieldController<Vector3>(manager)
{
    private const float Tolerance = 0.00001f;

    private protected override Vector4 Origin => Vector4.Zero;

    private protected override GraphicOffsetManager<Vector3> GetOffsetManager(GraphicManager graphics) => graphics.PositionOffset;

    private protected override Vector4 ToVector(Vector3 value) => new(value, 0f);

    private protected override Vector3 FromVector(Vector4 vector) => vector.AsVector3();

    private protected override Vector4 GetDisplacement(in ForceField field, Vector3 place)
    {
        float distance = place.Length();
        return distance > Tolerance ? new Vector4(place / distance, 0f) * field.Strength : Vector4.Zero;
    }
}
