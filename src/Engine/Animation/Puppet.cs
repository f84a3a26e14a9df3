using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Animation;

/// <summary>
/// A jointed figure: the objects below are its bones, some of them carry a <see cref="PuppetPart"/>, and clips move them
/// like any other objects. It sorts, fades and changes its materials as one picture. Code takes a bone from the clips with a
/// <see cref="BoneFollower"/>; <see cref="Animator.Rebind"/> brings the others back to their places.
/// </summary>
public sealed class Puppet : Renderer, IPictured
{
    private readonly List<PuppetPart> m_parts = [];

    public Puppet() => Material = SpriteRenderer.DefaultMaterial;

    public Color Color { get; set; } = Color.White;

    public override Bounds LocalBounds
    {
        get
        {
            if (!Matrix4x4.Invert(Transform.LocalToWorld, out Matrix4x4 worldToLocal))
                return default;
            Bounds? bounds = null;
            foreach (PuppetPart part in m_parts)
            {
                if (part.Sprite is null || !part.IsRunning)
                    continue;
                Bounds own = part.Sprite.Bounds.Transform(part.Transform.LocalToWorld * worldToLocal);
                bounds = bounds?.Include(own) ?? own;
            }

            return bounds ?? default;
        }
    }

    /// <summary>All parts of a figure lie on one atlas.</summary>
    Texture? IPictured.Picture => m_parts.Count > 0 ? m_parts[0].Sprite?.Texture : null;

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        foreach (PuppetPart part in m_parts)
        {
            if (part.Sprite?.Texture is null || !part.IsRunning)
                continue;
            painter.Paint(
                new PaintState(Materials[materialIndex], part.Transform.LocalToWorld, Color * part.Color, part.Sprite.Texture, PropertyBlock),
                part.Sprite.Vertices,
                part.Sprite.Triangles);
        }
    }

    internal void Add(PuppetPart part)
    {
        int index = m_parts.Count;
        while (index > 0 && m_parts[index - 1].Order > part.Order)
            index--;
        m_parts.Insert(index, part);
    }

    internal void Remove(PuppetPart part) => m_parts.Remove(part);
}
