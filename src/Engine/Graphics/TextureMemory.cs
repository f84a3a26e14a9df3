namespace Tallbrook.Engine.Graphics;

/// <summary>Knows which pictures were drawn last, and gives back those that lay longest.</summary>
internal sealed class TextureMemory
{
    /// <summary>Room for what the player goes back and forth between: home, a few of its screens, and a level.</summary>
    private const long Budget = 128 << 20;

    private readonly List<Texture> m_textures = [];
    private int m_drawCount;
    private int m_frameStart;
    private bool m_hasGrown;

    /// <summary>Has all pictures of the list read side by side, before the device asks for one after the other.</summary>
    public void NoteDrawn(DrawList list)
    {
        m_drawCount++;
        foreach (ref readonly DrawCall call in list.Calls)
        {
            NoteDrawn(call.Texture);
            foreach (Texture? texture in list.TexturesOf(call))
                NoteDrawn(texture);
        }
    }

    public void BeginFrame() => m_frameStart = m_drawCount;

    /// <summary>Lets pictures that came in this frame take the place of others.</summary>
    public void EndFrame()
    {
        if (m_hasGrown)
            UnloadUnused();
        m_hasGrown = false;
    }

    /// <summary>Keeps what was drawn last, as far as the budget goes, and all that the last frame showed.</summary>
    public void UnloadUnused()
    {
        m_textures.Sort(static (a, b) => b.LastDraw.CompareTo(a.LastDraw));
        long size = 0;
        foreach (Texture texture in m_textures)
        {
            if (texture.IsLoaded && (size += texture.ByteCount) > Budget && texture.LastDraw <= m_frameStart)
                texture.Unload();
        }
    }

    private void NoteDrawn(Texture? texture)
    {
        if (texture is not { CanBeReadAgain: true })
            return;
        if (texture.LastDraw == 0)
            m_textures.Add(texture);
        texture.LastDraw = m_drawCount;
        m_hasGrown |= !texture.IsLoaded;
        texture.ReadAhead();
    }
}
