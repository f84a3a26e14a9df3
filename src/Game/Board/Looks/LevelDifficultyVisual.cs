using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Board.Looks;

/// <summary>Gives something the look of the level that is being played, or will be played next.</summary>
public abstract class LevelDifficultyVisual : Component, IEventHandler<SessionInitializedEvent>, IEventHandler<RefreshDifficultyVisualEvent>
{
    private static (LevelV2? Level, int Frame)? s_nextLevel;

    /// <summary>The level of the session that was initialised last.</summary>
    public static LevelV2? CachedPrevLevel { get; private set; }

    /// <summary>For the home screen, which comes up while the board is still there: it is always about the next level.</summary>
    public bool LooksAhead { get; set; }

    /// <summary>Whether the level of the last session counts for as long as the board is up.</summary>
    protected virtual bool OutlastsSession => true;

    /// <summary>Asks the database at most once a frame, and not for a level beyond the last, which it would report as a fault.</summary>
    public static LevelV2? GetNextLevel()
    {
        RuntimeLevelDatabase levels = RuntimeLevelDatabase.Instance;
        int frame = EngineHost.Current.Clock.FrameCount;
        if (s_nextLevel is null)
            StaticLifetimeUtility.RegisterDisposeCallback(static () => s_nextLevel = null);
        if (s_nextLevel?.Frame != frame)
            s_nextLevel = (levels.IsCaptainsLeagueActive() || levels.NextLevelExists() ? levels.GetNextLevel() : null, frame);
        return s_nextLevel.Value.Level;
    }

    public static void ClearCachedPrevLevel() => CachedPrevLevel = null;

    public virtual void OnEventReceived(ref SessionInitializedEvent evt)
    {
        if (CachedPrevLevel is null)
            StaticLifetimeUtility.RegisterDisposeCallback(static () => CachedPrevLevel = null);
        CachedPrevLevel = evt.Session.Level;
        SetLevelDifficulty(CachedPrevLevel.Difficulty);
    }

    public void OnEventReceived(ref RefreshDifficultyVisualEvent evt) => RefreshVisualsWithLevelSearch();

    public abstract void SetLevelDifficulty(LevelDifficulty levelDifficulty);

    public void RefreshVisualsWithLevelSearch() => SetLevelDifficulty(FindLevel()?.Difficulty ?? LevelDifficulty.Medium);

    protected override void OnCreated()
    {
        this.Listen<SessionInitializedEvent>();
        this.Listen<RefreshDifficultyVisualEvent>();
    }

    protected override void OnEnabled() => RefreshVisualsWithLevelSearch();

    private LevelV2? FindLevel()
    {
        if (CaptainsLeagueUtility.IsActive && !CaptainsLeagueUtility.IsInLeagueScene)
            return null;
        if (LooksAhead)
            return GetNextLevel();
        if (OutlastsSession && CachedPrevLevel is not null && ScenePrefabManager.IsGroupEnabled(GameScenes.Board))
            return CachedPrevLevel;
        return GameSession.Current is { IsInitialized: true } session ? session.Level : GetNextLevel();
    }
}
