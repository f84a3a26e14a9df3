using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Looks;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.App;

/// <summary>The level that the player is at, also as settings that rules can ask.</summary>
public static class LevelUtility
{
    private static int s_currentLevel;

    /// <summary>Where the player was when the game started.</summary>
    public static int SessionStartLevel { get; private set; }

    /// <summary>The first level is 1.</summary>
    public static int CurrentLevel
    {
        get => s_currentLevel;
        set
        {
            s_currentLevel = value;
            int reported = CaptainsLeagueUtility.IsActive ? value + CaptainsLeagueUtility.CurrentCaptainsLeagueLevel.Value - 1 : value;
            Config.Set("level", reported);
            Config.Set("level_last_digit", reported % 10);
            Config.Set("session_levels", LevelsCompletedSinceStart);
        }
    }

    public static int LevelsCompletedSinceStart => s_currentLevel - SessionStartLevel;

    public static void Initialize()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_currentLevel = SessionStartLevel = 0);
        IntVariable saved = UserInventory.Default.CurrentLevel;
        // A damaged save may name a level before the first, or none.
        if (saved.Value <= 1)
            saved.Value = Math.Max(UserInventory.Default.MaxReachedLevelValue, 1);
        CurrentLevel = saved.Value;
        SessionStartLevel = s_currentLevel;
        EventManager.Global.AddListener(new EventListener<BeforeWellDoneHiddenEvent>(LevelDifficultyVisual.ClearCachedPrevLevel));
    }

    /// <summary>Makes it the player's level, and the highest that he has reached.</summary>
    public static void JumpTo(int level)
    {
        UserInventory.Default.MaxReachedLevel.Value = level;
        UserInventory.Default.CurrentLevel.Value = level;
    }

    /// <summary>Leaves the home screen for a level.</summary>
    /// <param name="level">The player's next one if there is none.</param>
    [PublicAPI]
    public static void StartLevel(LevelV2? level, GameSessionTriggerType triggerType) => TransitionToBoardAsync(level, triggerType).Forget();

    /// <inheritdoc cref="StartLevel"/>
    public static async Promise TransitionToBoardAsync(LevelV2? level, GameSessionTriggerType triggerType)
    {
        bool isRequested = false;
        await SceneTransitionService.Instance.TransitionGroup(GameScenes.Meta, GameScenes.Board, () =>
        {
            isRequested = true;
            OnBoardSceneEnabled(level, triggerType);
        });
        if (!isRequested)
            OnBoardSceneEnabled(level, triggerType);
    }

    public static void OnBoardSceneEnabled(LevelV2? level, GameSessionTriggerType triggerType)
    {
        EngineLog.Info("Level start request sent");
        EventManager.Global.SendEvent(new SessionStartRequest(level, triggerType));
    }
}
