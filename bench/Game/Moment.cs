/*
 * Maps short names to scenes, each made of two actions on a GamePlayer and built from the small
 * steps below the table. Approach has to run before Play on the same player, because Play relies
 * on the screen, the level or the saved values that Approach leaves behind. The actions return
 * once the player has stepped through their waits, so where a wait ends decides what falls into
 * the scene itself. A few approaches write game state directly, such as a streak, rewards or
 * progress, instead of playing for it.
 */
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Something that a player sees often, to be filmed.</summary>
/// <param name="Level">Where the player stands, unless he is asked to stand elsewhere. A newcomer begins in level 1, the others at home.</param>
/// <param name="Interval">Seconds from picture to picture.</param>
/// <param name="Approach">Leads to where the moment begins.</param>
/// <param name="Play">The moment itself.</param>
internal sealed record Moment(int Level, double Interval, Action<GamePlayer> Approach, Action<GamePlayer> Play)
{
    /// <summary>
    /// Written to the game's variable before the pre-level popup opens.
    /// </summary>
    private const int Streak = 3;
    /// <summary>
    /// Progress starts at this value and is raised by twice as much, from 5 to 15 if nothing else
    /// changes it.
    /// </summary>
    private const int PassPoints = 5;

    /// <summary>Long enough for a popup to come or go.</summary>
    private const double PopupSeconds = 0.5;

    /// <summary>Long enough for all rewards to land.</summary>
    private const double RewardSeconds = 8;

    /// <summary>
    /// Lookup is by ordinal comparison, so "Home" doesn't find "home". A name entered twice would
    /// not throw: the later entry replaces the earlier one.
    /// </summary>
    public static IReadOnlyDictionary<string, Moment> All { get; } = new Dictionary<string, Moment>(StringComparer.Ordinal)
    {
        ["lesson"] = new(1, 0.2, EnterLesson, TakeLesson),
        ["level"] = new(12, 0.2, static player => player.OpenPreLevel(), EnterLevel),
        ["streak"] = new(24, 0.25, OpenPreLevelOnStreak, EnterLevel),
        ["swap"] = new(12, 0.08, static player => player.StartLevel(), Swap),
        ["win"] = new(12, 0.4, static player => player.StartLevel(), Win),
        ["home"] = new(12, 0.25, WinLevel, LeaveResult),
        ["town"] = new(5, 0.25, WinLevel, LearnInTown),
        ["raid"] = new(12, 0.25, static _ => { }, Raid),
        ["loot"] = new(12, 0.25, WinLoot, static player => Press(player, "Claim", RewardSeconds)),
        ["daily"] = new(22, 0.25, ComeBackNextDay, static player => Press(player, "Claim", RewardSeconds)),
        ["tournament"] = new(24, 0.1, static _ => { }, static player => OpenAndClose(player, "trophy")),
        ["race"] = new(35, 0.1, static _ => { }, static player => OpenAndClose(player, "race")),
        ["pass"] = new(26, 0.25, FinishStepOfPass, static player => Press(player, "key", RewardSeconds)),
        ["popup"] = new(12, 0.05, static _ => { }, static player => OpenAndClose(player, "Play")),
        ["page"] = new(12, 0.05, static _ => { }, TurnPages),
    };

    /// <summary>
    /// Finds the button by its exact name, with no screen given, and then lets the given time pass
    /// so that its effect is seen.
    /// </summary>
    private static void Press(GamePlayer player, string button, double seconds)
    {
        player.Press(button, found => found.Name == button);
        player.Wait(seconds);
    }

    private static void OpenAndClose(GamePlayer player, string button)
    {
        // Opening gets 1 s and closing 0.5 s, so the waits alone last 1.5 s: 30 pictures at an
        // interval of 0.05, or 15 at 0.1.
        Press(player, button, PopupSeconds * 2);
        player.PressEscape();
        player.Wait(PopupSeconds);
    }

    private static void TurnPages(GamePlayer player)
    {
        // Home comes last, so the player ends on that page.
        foreach (string page in (string[])["Ranks", "Shop", "Home"])
            Press(player, page, PopupSeconds);
    }

    private static void EnterLesson(GamePlayer player)
    {
        // A player who isn't at home has no popup to open, and TakeLesson only has to wait for his
        // level.
        if (!player.IsAtHome)
            return;
        player.OpenPreLevel();
        player.Press("PreLevel", "Play");
    }

    private static void TakeLesson(GamePlayer player)
    {
        player.WaitForLevel();
        // Leads puts the gesture that the lesson asks for into asked. It may be null, and then
        // nothing is done. The lesson counts as over only when the TutorialManager says so, not
        // after a number of gestures.
        player.WaitFor("the end of the lesson", static () => GameSession.Current!.TutorialManager.IsTutorialCompleted(), () =>
        {
            TutorialPlay.Leads(GameSession.Current!, out Gesture? asked);
            asked?.Make(1, player.Step);
        });
        player.Wait(PopupSeconds);
    }

    private static void OpenPreLevelOnStreak(GamePlayer player)
    {
        // The streak has to be set before the popup opens, so that it is there when the popup
        // comes up.
        Variable.Get<IntVariable>("Int_WinStreak").Value = Streak;
        player.OpenPreLevel();
    }

    /// <summary>
    /// Needs the popup to be open already. The loading of the level belongs to the scene, which is
    /// why the waiting is done here and not in the approach.
    /// </summary>
    private static void EnterLevel(GamePlayer player)
    {
        player.Press("PreLevel", "Play");
        player.WaitForLevel();
        player.Wait(PopupSeconds);
    }

    private static void Swap(GamePlayer player)
    {
        // The fixed seed keeps the choice repeatable on the same board. Value throws if no move is
        // found.
        new GoodPlay().Choose(GameSession.Current!, new Random(1))!.Value.Make(frames: 3, player.Step);
        player.Wait(2);
    }

    private static void Win(GamePlayer player)
    {
        // Satisfies the conditions directly, so no moves have to be played before the result
        // comes.
        GameSession.Current!.WinConditionManager.SetAllConditionsSatisfied();
        player.WaitForResult();
    }

    private static void WinLevel(GamePlayer player)
    {
        player.StartLevel();
        Win(player);
    }

    private static void LearnInTown(GamePlayer player)
    {
        player.LeaveResult();
        player.WaitForHome();
    }

    private static void LeaveResult(GamePlayer player)
    {
        player.Press("Result", "Result");
        player.Wait(RewardSeconds);
    }

    /// <summary>
    /// The 4 s follow the choice of a target, so the scene includes the way there as well as the
    /// outcome.
    /// </summary>
    private static void Raid(GamePlayer player)
    {
        player.Press("Home page", "Attack");
        player.Press("Raid", "Target");
        player.Wait(4);
    }

    private static void WinLoot(GamePlayer player)
    {
        player.Press("Home page", "Attack");
        player.Press("Raid", "Multiplier", clicks: 2);
        List<Reward> loot = [new(RewardType.Ticket, 50), new(RewardType.Rocket, 1), new(RewardType.Hammer, 1)];
        // The loot must be in place before the target is pressed. Ignoring the multiplier, which
        // was just clicked twice, keeps the amounts at those listed.
        AttackDataManager.Get().AddRewards(loot, RewardCategoryType.Chest, ignoreMultiplier: true);
        player.Press("Raid", "Target");
        WaitForClaim(player);
    }

    private static void ComeBackNextDay(GamePlayer player)
    {
        // The setting is handed to the restart to be made as part of it, so that the new start can
        // find it.
        player.Restart(TimeSpan.FromDays(1), static () => Config.Set("daily_reward_enabled", true));
        WaitForClaim(player);
    }

    private static void WaitForClaim(GamePlayer player) =>
        player.DismissUntil("something to claim", static () => Screen.Buttons.Any(static button => button.Name == "Claim"));

    private static void FinishStepOfPass(GamePlayer player)
    {
        // The page is opened once with the low progress and left again. Only then is more added,
        // so that the next press of the key, in Play, has a step to show.
        player.Restart(prepare: static () => CityPassSavedData.InGameProgress = PassPoints);
        player.WaitForHome();
        Press(player, "key", PopupSeconds);
        player.WaitForHome();
        CityPassSavedData.InGameProgress += 2 * PassPoints;
    }
}
