namespace Tallbrook.Engine.Animation;

/// <summary>The properties that a set of clips writes, each listed once however many of the clips write it.</summary>
internal sealed class PoseLayout
{
    private readonly List<PoseSlot> m_slots = [];

    public IReadOnlyList<PoseSlot> Slots => m_slots;

    /// <returns>The slot of each of the clip's tracks.</returns>
    public int[] Add(AnimationClip clip)
    {
        int[] slots = new int[clip.Tracks.Length];
        for (int i = 0; i < slots.Length; i++)
        {
            ClipTrack track = clip.Tracks[i];
            slots[i] = m_slots.FindIndex(s => s.Path == track.Path && s.Property == track.Property);
            if (slots[i] < 0)
            {
                slots[i] = m_slots.Count;
                m_slots.Add(new PoseSlot(track.Path, track.Property));
            }
        }

        return slots;
    }
}
