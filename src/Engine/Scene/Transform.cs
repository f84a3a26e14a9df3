using System.Numerics;

namespace Tallbrook.Engine.Scene;

/// <summary>
/// Place, rotation and scale of a scene object, and its place in the tree. x points right, y up, and z away from the
/// camera; angles are counter-clockwise. Matrices take row vectors: a point is multiplied from the left.
/// </summary>
public class Transform : Component
{
    /// <summary>A scale of 0 can't be divided by when a place is converted into an object's own space.</summary>
    private const float SmallestDivisor = 1e-6f;

    private readonly List<Transform> m_children = [];
    private Vector3 m_localPosition;
    private Quaternion m_localRotation = Quaternion.Identity;
    private Vector3 m_localScale = Vector3.One;
    private Matrix4x4 m_localToWorld = Matrix4x4.Identity;
    private bool m_isWorldStale = true;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => m_children;

    public Transform Root => Parent?.Root ?? this;

    public Vector3 LocalPosition
    {
        get => m_localPosition;
        set
        {
            if (m_localPosition == value)
                return;
            m_localPosition = value;
            OnLocalPositionSet();
            MarkWorldStale();
        }
    }

    public Quaternion LocalRotation
    {
        get => m_localRotation;
        set
        {
            m_localRotation = value;
            MarkWorldStale();
        }
    }

    public Vector3 LocalScale
    {
        get => m_localScale;
        set
        {
            if (m_localScale == value)
                return;
            m_localScale = value;
            MarkWorldStale();
        }
    }

    /// <summary>Degrees about x, y and z, each from 0 up to 360; z turns first, then x, then y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Rotations.ToEulerDegrees(m_localRotation);
        set => LocalRotation = Rotations.FromEulerDegrees(value);
    }

    public Vector3 EulerAngles
    {
        get => Rotations.ToEulerDegrees(Rotation);
        set => Rotation = Rotations.FromEulerDegrees(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? m_localRotation : Parent.Rotation * m_localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The scale in the world, without the shear that turned and unevenly scaled parents add.</summary>
    public Vector3 LossyScale
    {
        get
        {
            Matrix4x4 unrotated = LocalToWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Rotation));
            return new Vector3(unrotated.M11, unrotated.M22, unrotated.M33);
        }
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (m_isWorldStale)
            {
                m_localToWorld = Matrix4x4.CreateScale(m_localScale) * Matrix4x4.CreateFromQuaternion(m_localRotation);
                m_localToWorld.Translation = m_localPosition;
                if (Parent is not null)
                    m_localToWorld *= Parent.LocalToWorld;
                m_isWorldStale = false;
            }

            return m_localToWorld;
        }
    }

    /// <summary>Index among the parent's children; writing it moves the object there.</summary>
    public int SiblingIndex
    {
        get => Parent?.m_children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent.m_children.Remove(this);
            Parent.m_children.Insert(Math.Clamp(value, 0, Parent.m_children.Count), this);
            Parent.SceneObject.NotifyChildrenChanged();
        }
    }

    public Vector3 ToWorldPoint(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);

    public Vector3 ToLocalPoint(Vector3 worldPoint)
    {
        Vector3 point = Parent is null ? worldPoint : Parent.ToLocalPoint(worldPoint);
        point = Vector3.Transform(point - m_localPosition, Quaternion.Inverse(m_localRotation));
        return new Vector3(
            point.X / Divisor(m_localScale.X), point.Y / Divisor(m_localScale.Y), point.Z / Divisor(m_localScale.Z));
    }

    /// <summary>Turns a direction into the world; scale plays no part.</summary>
    public Vector3 ToWorldDirection(Vector3 localDirection) => Vector3.Transform(localDirection, Rotation);

    public Vector3 ToLocalDirection(Vector3 worldDirection) =>
        Vector3.Transform(worldDirection, Quaternion.Inverse(Rotation));

    /// <param name="parent">The new parent, or null to become a root of the active scene.</param>
    /// <param name="keepWorldPlace">Keeps place, rotation and scale in the world; otherwise the local values stay.</param>
    /// <exception cref="InvalidOperationException">The parent lies at or below this object.</exception>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent && (parent is not null || SceneObject.RootScene is not null))
            return;
        for (Transform? node = parent; node is not null; node = node.Parent)
        {
            if (node == this)
                throw new InvalidOperationException($"{this} can't be a child of itself.");
        }

        (Vector3 position, Quaternion rotation, Vector3 scale) = keepWorldPlace ? (Position, Rotation, LossyScale) : default;
        Leave();
        if (parent is null)
        {
            SceneObject.World.ActiveScene.Add(SceneObject);
        }
        else
        {
            SceneObject.RootScene?.Remove(SceneObject);
            Parent = parent;
            parent.m_children.Add(this);
        }

        MarkWorldStale();
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            Vector3 parentScale = parent?.LossyScale ?? Vector3.One;
            LocalScale = new Vector3(
                scale.X / Divisor(parentScale.X), scale.Y / Divisor(parentScale.Y), scale.Z / Divisor(parentScale.Z));
            OnLocalPositionSet();
        }

        OnParentChanged();
        parent?.SceneObject.NotifyChildrenChanged();
        SceneObject.RefreshActive();
    }

    /// <summary>The first object below with that name, or with that path of names joined by "/".</summary>
    public Transform? Find(ReadOnlySpan<char> path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? path : path[..slash];
        foreach (Transform child in m_children)
        {
            if (name.SequenceEqual(child.SceneObject.Name))
                return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        }

        return null;
    }

    /// <summary>Takes the object out of its parent without a new place for it.</summary>
    internal void Leave()
    {
        if (Parent is not { } parent)
            return;
        Parent = null;
        // Whole families leave from the last child on.
        parent.m_children.RemoveAt(parent.m_children.LastIndexOf(this));
        parent.SceneObject.NotifyChildrenChanged();
    }

    /// <summary>Writes the place without telling <see cref="OnLocalPositionSet"/>.</summary>
    private protected void PlaceLocally(Vector2 place)
    {
        m_localPosition = new Vector3(place, m_localPosition.Z);
        MarkWorldStale();
    }

    private protected virtual void OnLocalPositionSet()
    {
    }

    private protected virtual void OnParentChanged()
    {
    }

    private void MarkWorldStale()
    {
        // Below a stale node everything is stale already: reading a child's matrix refreshes its parents first.
        if (m_isWorldStale)
            return;
        m_isWorldStale = true;
        foreach (Transform child in m_children)
            child.MarkWorldStale();
    }

    private static float Divisor(float scale) =>
        MathF.Abs(scale) >= SmallestDivisor ? scale : MathF.CopySign(SmallestDivisor, scale);
}
