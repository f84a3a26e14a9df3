/*
 * Colours and labels each cell for a debug grid, straight from gravity's current state.
 */
using System.Globalization;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>How fast items start into each cell, and what is in the pipes.</content>
public sealed partial class GravityManager : IDebugGridSource
{
    public Vector2Int GetDebugGridSize() => new(Width, Height);

    /// <summary>
    /// A pipe keeps its colour even where its slot is enabled.
    /// </summary>
    public Color? GetDebugColor(int i) =>
        IsPipe(i) ? new Color(0.71f, 0.75f, 0.22f, 0.5f) : m_boardManager.GetSlotEnabled(i) ? new Color(0f, 0f, 1f) : new Color(1f, 0f, 0f);

    public string GetDebugText(int i) =>
        string.Create(CultureInfo.InvariantCulture, $"SS: {m_stickySpeeds[i]:0.000}\n{(IsPipe(i) ? GetPipeLoad(i) : "")}");

    private int GetPipeLoad(int slot)
    {
        // Climbs to the pipe's top first, so that each of its cells shows the same total.
        while (slot + Width < SlotCount && IsPipe(slot + Width))
            slot += Width;
        int load = 0;
        // Stops below the pipe, or past row 0, where the slot turns negative.
        for (; slot >= 0 && IsPipe(slot); slot -= Width)
            load += IsTaken(slot) ? 1 : 0;
        return load;
    }
}
