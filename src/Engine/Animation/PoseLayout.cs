namespace Tallbrook.Engine.Animation;

/// <summary>The properties that a set of clips writes, each listed once however many of the clips write it.</summary>
internal sealed class PoseLayout
{
    private readonly List<(string Path, string Property)> m_slots = [];

    public IReadOnlyList<(string Path, string Property)> Slots => m_slots;

    /// <returns>The slot of each of the clip's tracks.</returns>
    public int[] Add(AnimationClip clip)
    {
        int[] slots = new int[clip.Tracks.Length];
        for (int i = 0; i < slots.Length; i++)
        {
            (string, string) target = (clip.Tracks[i].Path, clip.Tracks[i].Property);
            slots[i] = m_slots.IndexOf(target);
            if (slots[i] < 0)
            {
                slots[i] = m_slots.Count;
                m_slots.Add(target);
            }
        }

        return slots;
    }
}
