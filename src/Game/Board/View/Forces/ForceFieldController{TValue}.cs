using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>
/// Hangs each item on a damped spring, so that it swings to where the fields want it and back again. The spring's value is an
/// offset of the item's graphic. When all items have come to rest they cost nothing until a field changes.
/// </summary>
public abstract class ForceFieldController<TValue>(ForceFieldManager manager) : ForceFieldController(manager)
    where TValue : struct
{
    private const float DistanceTolerance = 0.00001f;
    private const float RestThreshold = 0.00001f;

    private readonly List<Spring> m_springs = [];

    /// <summary>What pulls at an item in each slot.</summary>
    private Vector4[] m_forces = [];
    private GraphicManager m_graphics = null!;
    private GraphicOffsetManager<TValue> m_offsets = null!;

    /// <summary>The value of a spring that nothing pulls at.</summary>
    private protected abstract Vector4 Origin { get; }

    public override void RegisterItem(Item item) =>
        m_springs.Add(new Spring(item, m_offsets.Create(m_graphics.GetOwnedHandle(item))));

    public override void UnregisterItem(Item item)
    {
        for (int i = 0; i < m_springs.Count; i++)
        {
            Spring spring = m_springs[i];
            if (!spring.Item.Equals(item))
                continue;
            m_springs.RemoveAt(i);
            m_offsets.TryRemove(spring.Offset);
            return;
        }
    }

    internal override void Initialize(GameSession session)
    {
        base.Initialize(session);
        m_graphics = session.GraphicManager;
        m_offsets = GetOffsetManager(m_graphics);
        m_forces = new Vector4[Manager.SlotCount];
    }

    internal override void UpdateSprings(float deltaTime)
    {
        if (!IsAwake || !IsEnabled)
            return;
        UpdateForces();
        bool isMoving = false;
        for (int i = m_springs.Count - 1; i >= 0; i--)
        {
            if (IsAttached(m_springs[i]))
                isMoving |= UpdateSpring(ref CollectionsMarshal.AsSpan(m_springs)[i], deltaTime);
            else
                m_springs.RemoveAt(i);
        }

        IsAwake = isMoving;
    }

    internal override void Dispose()
    {
        base.Dispose();
        m_springs.Clear();
    }

    private protected abstract GraphicOffsetManager<TValue> GetOffsetManager(GraphicManager graphics);

    private protected abstract Vector4 ToVector(TValue value);

    private protected abstract TValue FromVector(Vector4 vector);

    /// <summary>How far the field would move the spring's value at its full strength.</summary>
    /// <param name="place">From the field's origin.</param>
    private protected virtual Vector4 GetDisplacement(in ForceField field, Vector3 place) => field.Strength - Origin;

    /// <summary>The graphic stays behind when something else takes it over.</summary>
    private bool IsAttached(Spring spring) =>
        m_offsets.IsValid(spring.Offset) && m_graphics.GetGraphic(spring.Offset.GHandle).Owner.Equals(spring.Item);

    private void UpdateForces()
    {
        Array.Clear(m_forces);
        foreach (ref readonly ForceField field in ActiveFields)
        {
            float width = field.MaxDistance - field.MinDistance;
            for (int slot = 0; slot < m_forces.Length; slot++)
            {
                Manager.ToXY(slot, out int x, out int y);
                Vector3 position = new(x, y, 0f);
                float distance = field.DistanceFunction(position, field.Origin);
                if (distance < field.MinDistance - DistanceTolerance || distance > field.MaxDistance + DistanceTolerance)
                    continue;
                float weight = field.FalloffCurve.Evaluate(width > 0f ? (distance - field.MinDistance) / width : 0f);
                m_forces[slot] += GetDisplacement(field, position - field.Origin) * weight * Manager.SpringConstant;
            }
        }
    }

    /// <returns>Whether the spring is still moving.</returns>
    private bool UpdateSpring(ref Spring spring, float deltaTime)
    {
        Vector4 value = ToVector(m_offsets.GetValue(spring.Offset));
        Vector4 acceleration = GetForce(m_graphics.GetPosition(spring.Offset.GHandle))
            - (Manager.SpringConstant * (value - Origin))
            - (Manager.DampingConstant * spring.Velocity);
        spring.Velocity += acceleration * deltaTime;
        Vector4 step = spring.Velocity * deltaTime;
        if (acceleration.LengthSquared() <= RestThreshold && step.LengthSquared() <= RestThreshold)
            return false;
        m_offsets.SetValue(spring.Offset, FromVector(value + step));
        return true;
    }

    /// <summary>Between slots the forces blend; beside the board the outermost slots go on.</summary>
    private Vector4 GetForce(Vector3 position)
    {
        int left = Math.Clamp((int)position.X, 0, Manager.Width - 1);
        int right = Math.Clamp((int)position.X + 1, 0, Manager.Width - 1);
        int bottom = Math.Clamp((int)position.Y, 0, Manager.Height - 1);
        int top = Math.Clamp((int)position.Y + 1, 0, Manager.Height - 1);
        Vector4 leftForce = Blend(left);
        return leftForce + ((position.X - left) * (Blend(right) - leftForce));

        Vector4 Blend(int column)
        {
            Vector4 lower = m_forces[column + (bottom * Manager.Width)];
            Vector4 upper = m_forces[column + (top * Manager.Width)];
            return lower + ((position.Y - bottom) * (upper - lower));
        }
    }

    private record struct Spring(Item Item, OffsetHandle Offset)
    {
        public Vector4 Velocity;
    }
}
