using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Animation;

/// <summary>A piece of a <see cref="Puppet"/>, drawn at the place of its object, which is one of the puppet's bones.</summary>
public sealed class PuppetPart : Component, IPictured
{
    private Puppet? m_puppet;

    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>Parts with a higher order lie in front. It is read when the part is created.</summary>
    public int Order { get; set; }

    Texture? IPictured.Picture => Sprite?.Texture;

    protected override void OnCreated()
    {
        m_puppet = SceneObject.GetComponentInParent<Puppet>();
        m_puppet?.Add(this);
    }

    protected override void OnDestroyed() => m_puppet?.Remove(this);
}
