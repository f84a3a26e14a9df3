namespace Tallbrook.Economy;

/// <summary>What the player lacked when the shop opened. Analytics report the numbers.</summary>
public enum ShopOpenContext
{
    MainMenu = 0,
    Lives = 1,
    RocketPlb = 2,
    TNTPlb = 3,
    LightBallPlb = 4,
    Hammer = 5,
    LaserGun = 6,
    Swap = 7,
    Train = 8,
    Hydrant = 9,
    Cauldron = 10,
    AddMoves = 11,
    Zeplin = 12,
    CityPass = 13,
}
