using Tallbrook.Framework.Core;
using Tallbrook.LiveOps;

namespace Tallbrook.Board.Model;

/// <summary>What the rest of the game needs to know of the league.</summary>
public static class CaptainsLeagueUtility
{
    /// <summary>In place of a level's number: the one that the player has come to.</summary>
    public const int SavedLevel = -1;

    private const string ActiveKey = "captains_league_enabled_state";

    public static bool IsActive
    {
        get => Config.Get(ActiveKey, defaultValue: false);
        set => Config.Set(ActiveKey, value);
    }

    /// <summary>Whether the league's scene is shown in place of the town.</summary>
    public static bool IsInLeagueScene
    {
        get;
        set
        {
            field = value;
            if (value)
                StaticLifetimeUtility.RegisterDisposeCallback(static () => IsInLeagueScene = false);
        }
    }

    public static IntVariable CurrentCaptainsLeagueLevel => Variable.Get<IntVariable>("Int_CurrentCaptainsLeagueLevel");

    /// <summary>Names the list of levels that the league plays.</summary>
    public static string ManifestId => Config.Get("captains_league_manifest_id", "QTUXEN3N")!;

    /// <summary>Lets the levels come from the league's list while its scene is shown. Called once, when the services have started.</summary>
    public static void RegisterHooks()
    {
        RuntimeLevelDatabase levels = RuntimeLevelDatabase.Instance;
        levels.IsCaptainsLeagueActive = static () => IsInLeagueScene && IsActive;
        levels.GetCaptainsLeagueManifestId = static () => ManifestId;
        levels.GetCurrentCaptainsLeagueLevel = static () => GetCurrentLevel(SavedLevel);
    }

    /// <summary>The number of the level to play. Past the end of the list, each call draws another one.</summary>
    public static int GetCurrentLevel(int currentLevel)
    {
        if (currentLevel == SavedLevel)
            currentLevel = CurrentCaptainsLeagueLevel.Value;
        int count = RuntimeLevelDatabase.Instance.GetLevelCount(ManifestId);
        return currentLevel <= count ? currentLevel : Math.Min((int)(RandomCache.Next() * count) + 1, count);
    }

    public static void SetLeagueClockEndDate(Clock? clock) => clock?.SetEndDate(CaptainsLeagueManager.Instance.EventEndTime);

    /// <returns>Whether the won level belonged to the league; the player's own level then stays as it is.</returns>
    public static bool OnLevelSuccess()
    {
        CurrentCaptainsLeagueLevel.Value = IsActive ? CurrentCaptainsLeagueLevel.Value + 1 : 1;
        return IsActive;
    }
}
