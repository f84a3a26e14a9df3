namespace Tallbrook.Economy;

/// <summary>What a won level can bring. Levels store the numbers.</summary>
public enum LevelRewardType
{
    Star = 0,
    Ticket = 1,
    Gold = 2,

    /// <summary>Rockets to start a level with.</summary>
    PLB_1 = 10,

    /// <summary>Bombs to start a level with.</summary>
    PLB_2 = 15,

    /// <summary>Light balls to start a level with.</summary>
    PLB_3 = 20,

    /// <summary>Progress of the event in which certain items are collected.</summary>
    Zivavav = 30,

    /// <summary>Points in the captains' league.</summary>
    Rudder = 40,
    Attack = 60,
    Shield = 70,
}
