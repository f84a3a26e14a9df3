namespace Tallbrook.Engine.Graphics;

/// <summary>Has pictures read before they are drawn, knows which were used last, and gives back those that lay longest.</summary>
internal sealed class TextureMemory(IGraphicsDevice device)
{
    /// <summary>Room for what the player goes back and forth between: home, a few of its screens, and a level.</summary>
    private const long Budget = 104 << 20;

    /// <summary>What was drawn in so many last frames stays: it may be only covered for a moment.</summary>
    private const int FreshFrames = 20;

    /// <summary>What was asked for counts as used for so long: it may wait for others, with which it will be shown.</summary>
    private const int WaitingFrames = 60;

    /// <summary>After so many bytes the device has enough to do for one frame.</summary>
    private const int MostUploaded = 4 << 20;

    private readonly List<Texture> m_textures = [];
    private readonly List<Texture> m_coming = [];
    private int m_frame = 1;
    private bool m_mayBeFull;

    /// <summary>Has all pictures of the list read side by side, before the device asks for one after the other.</summary>
    public void NoteDrawn(DrawList list)
    {
        foreach (ref readonly DrawCall call in list.Calls)
        {
            Use(call.Texture, m_frame);
            foreach (Texture? texture in list.TexturesOf(call))
                Use(texture, m_frame);
        }
    }

    /// <inheritdoc cref="Display.Prepare(Texture)"/>
    public Task Prepare(Texture texture) => Use(texture, m_frame + WaitingFrames);

    /// <inheritdoc cref="Display.FinishPreparing"/>
    public Task FinishPreparing() => Task.WhenAll(m_coming.Select(static texture => texture.Arrival));

    /// <inheritdoc cref="Assets.AssetStore.WaitForLoads"/>
    public void WaitForPictures()
    {
        m_coming.ForEach(texture => texture.Arrive(device));
        m_coming.Clear();
    }

    /// <summary>Gives the device some of the pictures that have been read meanwhile.</summary>
    public void BeginFrame()
    {
        for (int i = 0, size = 0; i < m_coming.Count && size < MostUploaded;)
        {
            Texture texture = m_coming[i];
            if (!texture.IsRead)
            {
                i++;
                continue;
            }

            m_coming.RemoveAt(i);
            texture.Arrive(device);
            size += texture.ByteCount;
        }
    }

    /// <summary>Makes room for pictures that are coming, before they take it.</summary>
    public void EndFrame()
    {
        m_frame++;
        if (m_mayBeFull)
            UnloadUnused(FreshFrames);
    }

    /// <summary>Keeps what was used last, as far as the budget goes, and all that was used in the last frames.</summary>
    public void UnloadUnused(int frames = 1)
    {
        m_textures.Sort(static (a, b) => b.LastUse.CompareTo(a.LastUse));
        long size = 0;
        foreach (Texture texture in m_textures)
        {
            if (texture.IsLoaded && (size += texture.ByteCount) > Budget && texture.LastUse < m_frame - frames)
                texture.Unload();
        }

        m_mayBeFull = size > Budget;
    }

    private Task Use(Texture? texture, int frame)
    {
        if (texture is not { CanBeReadAgain: true })
            return Task.CompletedTask;
        if (texture.LastUse == 0)
            m_textures.Add(texture);
        // Each time that it comes into view it gets another chance.
        if (texture.IsMissing && texture.LastUse < m_frame - FreshFrames)
            texture.Unload();
        texture.LastUse = frame;
        if (texture.TryBeginReading())
        {
            m_coming.Add(texture);
            m_mayBeFull = true;
        }

        return texture.Arrival;
    }
}
