using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>What the rest of the game needs to know of the league.</summary>
public static class CaptainsLeagueUtility
{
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

    /// <returns>Whether the won level belonged to the league; the player's own level then stays as it is.</returns>
    public static bool OnLevelSuccess()
    {
        CurrentCaptainsLeagueLevel.Value = IsActive ? CurrentCaptainsLeagueLevel.Value + 1 : 1;
        return IsActive;
    }
}
