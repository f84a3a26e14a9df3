using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.PowerUps;

/// <summary>A special piece that the player can begin a level with.</summary>
public sealed class PreLevelBoosterDefinition : DataAsset
{
    /// <summary>Whether he has chosen it for the next level.</summary>
    public bool EnabledForSession { get; set; }
}
