/*
 * Lowers the music when the level-completed pop-up is triggered and brings it back on level
 * success or, failing that, when the next session is initialized. Both ways back go through
 * Restore, which acts only while m_isQuiet is set.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>Lets the music step back while a level is celebrated.</summary>
public sealed class BoardMusicModifier :
    Component, IEventHandler<TriggerLevelCompletedPopUpEvent>, IEventHandler<LevelSuccessEvent>, IEventHandler<SessionInitializedEvent>
{
    private const float QuietVolume = 0.6f;
    private const float FadeSeconds = 0.2f;

    /// <summary>
    /// Set while the music is lowered by this component.
    /// </summary>
    private bool m_isQuiet;

    public MusicController Music { get; set; } = null!;

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt)
    {
        m_isQuiet = true;
        Music.SetVolumeMultiplier(QuietVolume, FadeSeconds);
        // Listened for only during a celebration, on the current session's manager; the handler
        // removes itself again.
        GameSession.Current?.EventManager.AddListener<LevelSuccessEvent>(this);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        Restore();
        GameSession.Current?.EventManager.RemoveListener<LevelSuccessEvent>(this);
    }

    /// <summary>The last level may have been left in the middle of its celebration.</summary>
    public void OnEventReceived(ref SessionInitializedEvent evt) => Restore();

    protected override void OnCreated()
    {
        this.Listen<TriggerLevelCompletedPopUpEvent>();
        this.Listen<SessionInitializedEvent>();
    }

    /// <summary>
    /// Without the flag each new session would start a fade, which kills the one already running in
    /// the MusicController.
    /// </summary>
    private void Restore()
    {
        if (!m_isQuiet)
            return;
        m_isQuiet = false;
        Music.SetVolumeMultiplier(1f, FadeSeconds);
    }
}
