using System.Numerics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// Brings clips onto one tree of objects. It only writes what some clip animates at the moment: a property that none
/// animates any more goes back once to its value at binding, and from then on belongs to the rest of the code.
/// </summary>
internal sealed class Pose(PoseLayout layout)
{
    private readonly Slot[] m_slots = new Slot[layout.Slots.Count];

    /// <summary>Finds the animated objects and remembers the values of those that are new.</summary>
    public void Bind(Transform root)
    {
        for (int i = 0; i < m_slots.Length; i++)
        {
            PoseSlot wanted = layout.Slots[i];
            ref Slot slot = ref m_slots[i];
            if (!wanted.TryFind(root, out AnimatedProperty? property, out Component? target))
            {
                slot = default;
                EngineLog.Warning($"\"{root.SceneObject.Name}\" has no \"{wanted.Path}:{wanted.Property}\" to animate.", root);
            }
            else if (target != slot.Target)
            {
                slot = new Slot { Property = property, Target = target, Default = property.Read(target) };
            }
        }
    }

    public void Begin()
    {
        foreach (ref Slot slot in m_slots.AsSpan())
        {
            slot.Value = slot.Default;
            slot.IsAnimated = false;
        }
    }

    /// <summary>Lays the clip over what was applied since <see cref="Begin"/>.</summary>
    public void Apply(AnimationClip clip, int[] slots, float time, float weight)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            ref Slot slot = ref m_slots[slots[i]];
            if (slot.Property is null)
                continue;
            AnimatedValue value = clip.Tracks[i].Evaluate(time);
            slot.Value = weight >= 1f ? value : Mix(slot.Property.Kind, slot.Value, value, weight);
            slot.IsAnimated = true;
        }
    }

    /// <summary>Lets the slots glide from what they show now to what the next write brings; 0 s ends such a glide.</summary>
    public void Glide(int[] slots, float seconds)
    {
        foreach (int i in slots)
        {
            ref Slot slot = ref m_slots[i];
            slot.GlideLength = slot.GlideLeft = seconds;
            slot.IsGlideNew = true;
        }
    }

    /// <param name="seconds">Time since the last write.</param>
    public void Write(float seconds)
    {
        foreach (ref Slot slot in m_slots.AsSpan())
        {
            if (slot.Property is null || !(slot.IsAnimated || slot.IsHeld))
                continue;
            AnimatedValue value = slot.Value;
            if (slot.GlideLeft > 0f)
            {
                // The distance fades, not the old motion: so a glide may begin in the middle of another.
                if (slot.IsGlideNew)
                    slot.GlideOffset = Difference(slot.Property.Kind, value.Numbers, slot.Property.Read(slot.Target!).Numbers);
                slot.GlideLeft -= seconds;
                float share = KeyEase.Smooth.Evaluate(MathF.Max(0f, slot.GlideLeft) / slot.GlideLength);
                value = value with { Numbers = value.Numbers + (slot.GlideOffset * share) };
            }

            slot.IsGlideNew = false;
            slot.IsHeld = slot.IsAnimated || slot.GlideLeft > 0f;
            slot.Property.Write(slot.Target!, value);
        }
    }

    /// <summary>Gives everything that clips hold its value at binding back.</summary>
    public void Reset()
    {
        foreach (ref Slot slot in m_slots.AsSpan())
        {
            slot.GlideLeft = 0f;
            if (!slot.IsHeld)
                continue;
            slot.IsHeld = false;
            slot.Property!.Write(slot.Target!, slot.Default);
        }
    }

    private static AnimatedValue Mix(PropertyKind kind, in AnimatedValue from, in AnimatedValue to, float amount) =>
        kind is PropertyKind.Switch or PropertyKind.Asset
            ? amount >= 0.5f ? to : from
            : new AnimatedValue(from.Numbers + (Difference(kind, from.Numbers, to.Numbers) * amount));

    private static Vector4 Difference(PropertyKind kind, Vector4 from, Vector4 to)
    {
        Vector4 difference = to - from;
        return kind switch
        {
            PropertyKind.Angle => difference - (360f * Vector4.Round(difference / 360f)),
            PropertyKind.Number => difference,
            _ => default,
        };
    }

    private struct Slot
    {
        public AnimatedProperty? Property;
        public Component? Target;
        public AnimatedValue Default;
        public AnimatedValue Value;
        public bool IsAnimated;

        /// <summary>The last write came from a clip, so the next one has to come too.</summary>
        public bool IsHeld;

        public bool IsGlideNew;
        public float GlideLength;
        public float GlideLeft;
        public Vector4 GlideOffset;
    }
}
