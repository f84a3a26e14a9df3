namespace Tallbrook.ContentBuilder.Art;

/// <summary>Packs rectangles into a page, each as low as it gets, by the outline of what lies there already.</summary>
internal sealed class Skyline
{
    private readonly int m_height;
    private readonly List<(int X, int Y, int Width)> m_steps;

    public Skyline(int width, int height)
    {
        m_height = height;
        m_steps = [(0, 0, width)];
    }

    /// <summary>The height that is in use.</summary>
    public int UsedHeight { get; private set; }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        (x, y) = (0, int.MaxValue);
        for (int i = 0; i < m_steps.Count; i++)
        {
            if (FloorAt(i, width) is { } floor && floor + height <= m_height && floor < y)
                (x, y) = (m_steps[i].X, floor);
        }

        if (y == int.MaxValue)
            return false;
        Cover(x, y + height, width);
        UsedHeight = Math.Max(UsedHeight, y + height);
        return true;
    }

    /// <summary>How high the width has to lie when it begins at the step, or null when it sticks out of the page.</summary>
    private int? FloorAt(int step, int width)
    {
        int floor = 0;
        for (int i = step; width > 0; i++)
        {
            if (i == m_steps.Count)
                return null;
            floor = Math.Max(floor, m_steps[i].Y);
            width -= m_steps[i].Width;
        }

        return floor;
    }

    private void Cover(int x, int top, int width)
    {
        int first = m_steps.FindIndex(s => s.X == x);
        int end = x + width;
        int next = first;
        while (next < m_steps.Count && m_steps[next].X + m_steps[next].Width <= end)
            next++;
        if (next < m_steps.Count)
        {
            (int X, int Y, int Width) cut = m_steps[next];
            m_steps[next] = (end, cut.Y, cut.X + cut.Width - end);
        }

        m_steps.RemoveRange(first, next - first);
        m_steps.Insert(first, (x, top, width));
    }
}
