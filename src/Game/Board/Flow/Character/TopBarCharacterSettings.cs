using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>The temper of the character above the board.</summary>
[Designer]
public sealed class TopBarCharacterSettings : DataAsset
{
    /// <summary>In seconds.</summary>
    public float IdleRepeatTime { get; set; }

    /// <summary>With so many moves left or fewer he is afraid.</summary>
    public int AfraidMovesLeftThreshold { get; set; }

    public CharacterAnimCondition[] AnimationConditions { get; set; } = [];

    public TopBarCharacterIdleBehaviour Idle { get; set; } = new();

    public TopBarCharacterSadBehaviour Sad { get; set; } = new();
}

/// <summary>The motions of a state. What their weights lack of 1 is the chance that none is played.</summary>
[Designer]
public record struct CharacterAnimCondition(TopBarCharacterState State, CharacterAnimWeight[] AnimWeights);

[Designer]
public record struct CharacterAnimWeight(int Index, float Probability);
