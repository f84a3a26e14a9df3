/*
 * Names what a toggle consumer reports on. Consumers compare whole values, so a combination such
 * as Music | Sounds, which is 3, matches no setting.
 */
namespace Tallbrook.Analytics;

[Flags]
public enum AnalyticsToggleType
{
    NULL = 0,
    Music = 1,
    Sounds = 2,
    Vibration = 4,
    Hints = 8,
    Level_Settings = 16,
    Info_Menu = 32,
    Info_Page = 64,
    Main_Page = 128,
    Board_Entry = 256,
    Board_Quit = 512,
    Powerup_Hammer = 1024,
    Powerup_Glove = 2048,
    Powerup_LaserGun = 4096,
    OutOfLives = 8192,
    Powerup_Train = 16384,
    Powerup_Hydrant = 32768,
    Powerup_Cauldron = 65536,
}
