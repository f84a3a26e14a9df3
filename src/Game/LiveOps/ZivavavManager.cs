using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.LiveOps;

/// <summary>Counts what the player collects in a level for the collecting event. So far there is no such event.</summary>
public sealed class ZivavavManager : GameSystem<ZivavavManager>
{
    /// <summary>What won levels have brought.</summary>
    public int Progress { get; set; }

    /// <summary>The same with what this level would add.</summary>
    public int ProgressInGame { get; set; }

    /// <summary>What has been collected in this level.</summary>
    public int ProgressInGameNoMultiplier { get; set; }

    /// <summary>Of the item that is collected.</summary>
    public Sprite? TargetIcon { get; set; }

    /// <summary>Whether the player would lose something with the level.</summary>
    public bool CheckProgressChange() => Progress < ProgressInGame;
}
