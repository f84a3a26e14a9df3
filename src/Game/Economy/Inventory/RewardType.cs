namespace Tallbrook.Economy;

/// <summary>What can be granted. Saved lists of rewards store the numbers.</summary>
public enum RewardType
{
    Gold = 0,
    Hydrant = 1,
    Locomotive = 2,
    Hammer = 3,
    TNT = 4,
    Rocket = 5,
    Lightball = 6,
    LivesUnlimited = 7,
    TNTUnlimited = 8,
    RocketUnlimited = 9,
    LightballUnlimited = 10,
    Ticket = 11,
    Zeplin = 12,
    Cauldron = 13,
}
