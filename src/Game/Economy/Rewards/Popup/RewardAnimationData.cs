using System.Numerics;

namespace Tallbrook.Economy;

/// <summary>What one reward popup says, and where its things come from. Places and offsets are in the world.</summary>
public record struct RewardAnimationData
{
    /// <summary>Without one no header shows.</summary>
    public string? HeaderText { get; set; }

    /// <summary>Divides the header's size; 0 leaves it.</summary>
    public float HeaderTextScaleMultiplier { get; set; }

    /// <summary>Asks for the tap that opens the chest.</summary>
    public string? TapToOpenOrContinueString { get; set; }

    public Vector3 ChestMoveStartPosition { get; set; }

    public Vector3 ChestStartScale { get; set; }

    public Vector3 SingleRewardStartPosition { get; set; }

    public Vector3 SingleRewardStartScale { get; set; }

    public float StartHorizontalPathOffset { get; set; }

    public float StartVerticalPathOffset { get; set; }

    public float EndHorizontalPathOffset { get; set; }

    public float EndVerticalPathOffset { get; set; }
}

public enum ChestType
{
    None = 0,
    GiftboxPurple = 1,
    GiftboxPink = 2,
    GiftboxBlue = 3,
    Chest = 4,
}
