/*
 * Lowers the music to 0.6 of its volume when the level's pop-up is triggered and brings it back to
 * full on success. The pop-up event is heard globally as long as the component lives, the success
 * event only from one to the other, through the running session's event manager.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Lets the music step back while a level is celebrated.</summary>
public sealed class BoardMusicModifier : Component, IEventHandler<TriggerLevelCompletedPopUpEvent>, IEventHandler<LevelSuccessEvent>
{
    private const float QuietVolume = 0.6f;
    private const float FadeSeconds = 0.2f;

    /// <summary>
    /// Must be set before the first event comes, as the handlers use it unchecked.
    /// </summary>
    public MusicController Music { get; set; } = null!;

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt)
    {
        Music.SetVolumeMultiplier(QuietVolume, FadeSeconds);
        GameSession.Current?.EventManager.AddListener<LevelSuccessEvent>(this);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        Music.SetVolumeMultiplier(1f, FadeSeconds);
        GameSession.Current?.EventManager.RemoveListener<LevelSuccessEvent>(this);
    }

    protected override void OnCreated() => EventManager.Global.AddListener<TriggerLevelCompletedPopUpEvent>(this);

    protected override void OnDestroyed() => EventManager.Global.RemoveListener<TriggerLevelCompletedPopUpEvent>(this);
}
