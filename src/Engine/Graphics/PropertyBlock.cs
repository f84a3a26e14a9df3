/*
 * Keeps vectors and textures in two lists of id and value, searched from the front. Set replaces
 * an entry in place, so an id occurs at most once in each list. Material adds Version to that of
 * the shader's defaults to tell whether its resolved state is out of date, so every change here
 * has to raise it.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tallbrook.Engine.Graphics;

/// <summary>Values of named shader properties: a material's own, or one renderer's on top of its material's.</summary>
public sealed class PropertyBlock
{
    private readonly List<(int Id, Vector4 Value)> m_values = [];
    private readonly List<(int Id, Texture? Texture)> m_textures = [];

    /// <summary>Numbers, vectors and colours; a number stands in x.</summary>
    public ReadOnlySpan<(int Id, Vector4 Value)> Values => CollectionsMarshal.AsSpan(m_values);

    /// <summary>
    /// A view into the list's own storage, so don't add or remove entries while using it.
    /// </summary>
    public ReadOnlySpan<(int Id, Texture? Texture)> Textures => CollectionsMarshal.AsSpan(m_textures);

    /// <summary>Grows with every write.</summary>
    public int Version { get; private set; }

    public void Set(int id, Vector4 value)
    {
        // Grows even if the same value is written again; values aren't compared.
        Version++;
        for (int i = 0; i < m_values.Count; i++)
        {
            if (m_values[i].Id == id)
            {
                m_values[i] = (id, value);
                return;
            }
        }

        m_values.Add((id, value));
    }

    public void Set(int id, float value) => Set(id, new Vector4(value, 0f, 0f, 0f));

    /// <summary>
    /// Null is stored like any texture: TryGet then returns true with null, and the shader's
    /// default no longer shows through. Only Remove or Clear brings it back.
    /// </summary>
    public void Set(int id, Texture? texture)
    {
        Version++;
        for (int i = 0; i < m_textures.Count; i++)
        {
            if (m_textures[i].Id == id)
            {
                m_textures[i] = (id, texture);
                return;
            }
        }

        m_textures.Add((id, texture));
    }

    public bool TryGet(int id, out Vector4 value)
    {
        foreach ((int other, Vector4 found) in m_values)
        {
            if (other == id)
            {
                value = found;
                return true;
            }
        }

        value = default;
        return false;
    }

    public bool TryGet(int id, out Texture? texture)
    {
        foreach ((int other, Texture? found) in m_textures)
        {
            if (other == id)
            {
                texture = found;
                return true;
            }
        }

        texture = null;
        return false;
    }

    /// <summary>
    /// Takes the id out of both lists, since a number and a texture may share it.
    /// </summary>
    public void Remove(int id)
    {
        Version++;
        m_values.RemoveAll(v => v.Id == id);
        m_textures.RemoveAll(t => t.Id == id);
    }

    public void Clear()
    {
        Version++;
        m_values.Clear();
        m_textures.Clear();
    }

    /// <summary>Makes this block equal to the other one.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        // Clear also raises Version. The other block's Version isn't taken over, as an equal
        // number could hide the change from Material.
        Clear();
        m_values.AddRange(other.m_values);
        m_textures.AddRange(other.m_textures);
    }
}
