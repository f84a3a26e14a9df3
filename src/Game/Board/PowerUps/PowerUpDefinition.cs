using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Board.PowerUps;

/// <summary>A tool of the bar below the board.</summary>
public abstract class PowerUpDefinition : DataAsset
{
    /// <summary>Heard when the tool is used.</summary>
    [Designer]
    public AudioClip? AudioClipOnUse { get; set; }

    [Designer]
    public AudioClip? AudioClipOnFinish { get; set; }

    /// <summary>The seconds from one to the other.</summary>
    [Designer]
    public float AudioClipOnFinishDelay { get; set; }
}
