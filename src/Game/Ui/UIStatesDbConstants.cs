/*
 * Gives code access to UI states by property instead of by string. Each state property calls Get
 * without an argument, so its own name becomes the key that is looked up in Db. Nothing is cached
 * here, so every read is a new lookup. Renaming a property changes the key it asks for, so the
 * line in the data has to be renamed with it.
 */
using System.Runtime.CompilerServices;
using JetBrains.Annotations;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>
/// The states that code enters by name. Each needs a line in the data, <c>"States/UI_NAME_State": { "$type": "UIState" }</c>, and is null
/// without it.
/// </summary>
public static class UIStatesDbConstants
{
    /// <summary>
    /// Fetched anew on each access, so a state is looked up in whichever instance is current.
    /// </summary>
    public static UIStates Db => UIStates.Instance;

    public static UIState? AddMoves => Get();

    public static UIState? AdminContent => Get();

    public static UIState? AreaComingSoon => Get();

    public static UIState? AttackInfoPopup => Get();

    public static UIState? AttackRaceInfoPopup => Get();

    public static UIState? BoardAddLives => Get();

    public static UIState? CaptainsLeagueInfo => Get();

    public static UIState? CityPassEventEnd => Get();

    /// <summary>
    /// PublicAPI keeps code inspections from reporting the property as unused; it does not change
    /// the lookup.
    /// </summary>
    [PublicAPI]
    public static UIState? CityPassIAPSuccess => Get();

    public static UIState? CityPassInfoPopup => Get();

    [PublicAPI]
    public static UIState? CityPassPremiumActivate => Get();

    [PublicAPI]
    public static UIState? DailyReward => Get();

    public static UIState? EditProfilePopup => Get();

    public static UIState? EnterCaptainsLeaguePopup => Get();

    public static UIState? ZivavavAndWinStreakContinue => Get();

    public static UIState? ZivavavAndWinStreakQuit => Get();

    public static UIState? ZivavavContinue => Get();

    public static UIState? ZivavavQuit => Get();

    public static UIState? ZivavavStartPopup => Get();

    public static UIState? MainAddLives => Get();

    public static UIState? NoAttacks => Get();

    public static UIState? NotEnoughTickets => Get();

    public static UIState? NotificationEnablePopup => Get();

    public static UIState? PreLevel => Get();

    public static UIState? Quit => Get();

    public static UIState? SettingsPopup => Get();

    public static UIState? Success => Get();

    public static UIState? TryAgain => Get();

    public static UIState? UpgradableInfoPopup => Get();

    public static UIState? UpgradableSceneClosePopup => Get();

    public static UIState? WinStreakContinue => Get();

    public static UIState? WinStreakQuitPopup => Get();

    public static UIState? WorldTournamentInfo => Get();

    public static UIState? WorldTournamentStart => Get();

    /// <summary>
    /// The compiler fills in the calling member's name, so reading PreLevel calls
    /// GetState("PreLevel"). It is the bare name, without the prefix and suffix that the line in
    /// the data has. Calling this from a helper method would pass the helper's name instead.
    /// </summary>
    private static UIState? Get([CallerMemberName] string name = "") => Db.GetState(name);
}
