using Tallbrook.Engine.Assets;

namespace Tallbrook.Economy;

[Designer]
public record struct Reward
{
    public RewardType Type;

    /// <summary>Pieces, or seconds for the unlimited kinds.</summary>
    public int Amount;

    public Reward(RewardType type, int amount) => (Type, Amount) = (type, amount);
}
