using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

[Designer]
public sealed class BoosterChargeSettings : DataAsset
{
    /// <summary>Of an item that was spat, in cells a second.</summary>
    public float BombMoveSpeed { get; set; } = 1f;

    public JTEase BombMoveEase { get; set; } = JTEase.OutQuad;

    public AudioClip? BombReachBoardAudio { get; set; }

    public BoosterChargeIdleBehaviour Blink { get; set; } = new();
}
