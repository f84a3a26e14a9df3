/*
 * Travels in a session start request and is handed to the new session unchanged.
 */
namespace Tallbrook.Board.Model;

/// <summary>What started a session.</summary>
public enum GameSessionTriggerType
{
    None = 0,
    PlayTest = 1,
    Start = 2,
    Retry = 3,
    SoftRestart = 4,
    ForceContinue = 5,
    Admin = 6,
    PreLevelPopup = 7,
    FirstOpen = 8,
}
