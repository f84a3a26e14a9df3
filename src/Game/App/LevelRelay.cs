/*
 * Shows a dark, tappable message when a level ends and starts whatever comes next. Add builds the
 * canvas and leaves the message hidden. The component hears globally of each new session and then
 * listens to that session's own events for its win or loss. Both outcomes end in Show, which keeps
 * the follow-up action that GoOn runs on the tap.
 */
using System.Numerics;
using Tallbrook.App.Events;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>
/// Goes from level to level: a tap starts the next one after a win and the same one after a loss. It stands in for the screens
/// at the end of a level.
/// </summary>
internal sealed class LevelRelay : Component, IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessEvent>, IEventHandler<LevelFailEvent>
{
    /// <summary>
    /// The pause between the end of the out-of-moves view's entrance and the start of its exit.
    /// </summary>
    private const float SecondsAfterLoss = 0.25f;
    /// <summary>
    /// Levels 1 to 8 give place 0 and levels 9 to 16 place 1, as the level is lowered by one before
    /// the whole-number division.
    /// </summary>
    private const int LevelsAtAPlace = 8;

    private SceneObject m_message = null!;
    private UiText m_title = null!;
    private UiText m_invitation = null!;
    /// <summary>
    /// Set by Show before the message can be tapped, so GoOn may rely on it.
    /// </summary>
    private Action? m_goOn;

    public static void Add(Transform parent, Camera camera)
    {
        Canvas canvas = UiParts.AddCanvas("LevelRelay", camera, parent);
        RectTransform message = canvas.Transform.AddRect("Message", Vector2.Zero, Vector2.Zero);
        message.Fill();
        message.SceneObject.AddComponent<UiImage>(i => i.Color = new Color(0f, 0f, 0f, 0.45f));
        UiText title = message.AddText("", new Vector2(0f, 60f), 110f, UiParts.OnBlue);
        UiText invitation = message.AddText("", new Vector2(0f, -70f), 60f, UiParts.OnBlue);
        invitation.SceneObject.AddComponent<TextAnimation>(a =>
        {
            (a.Texts, a.Preset) = ([invitation], EngineHost.Current.Assets.Get<TextAnimationPreset>("text_animation/wave"));
            (a.IsLooping, a.LoopCycleDelay) = (true, 1f);
        });
        // No call starts this fade. It hangs on the enabled callbacks, and so on Show switching
        // the message on.
        message.SceneObject.AddComponent<AnimationGroup>(g => (g.UseEnabledCallbacks, g.Animations) = (true,
        [
            message.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
                (a.Target, a.InValue, a.InDuration) = (message.SceneObject.AddComponent<CanvasGroup>(), 1f, 0.25f)),
        ]));
        // The relay sits on the canvas and not on the message, so hiding the message leaves the
        // relay itself switched on.
        LevelRelay relay = canvas.SceneObject.AddComponent<LevelRelay>(r =>
            (r.m_message, r.m_title, r.m_invitation) = (message.SceneObject, title, invitation));
        message.SceneObject.AddComponent<Button>().Clicked.Add(relay.GoOn);
        message.SceneObject.SetActive(false);
    }

    public void OnEventReceived(ref SessionInitializedEvent evt)
    {
        m_message.SetActive(false);
        // While nobody can build in the town, the levels lead through its places.
        int place = (Variable.GetValue("Int_CurrentLevel", 1) - 1) / LevelsAtAPlace;
        Config.Set(BoardBackgroundImageService.AreaKey, place, ConfigFlags.DontSave);
        // These two go to the session's own event manager, so they have to be added again for each
        // session.
        evt.Session.EventManager.AddListener<LevelSuccessEvent>(this);
        evt.Session.EventManager.AddListener<LevelFailEvent>(this);
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        // A local, because the lambdas below cannot capture the ref parameter evt.
        SessionRunner runner = SessionRunner.Instance;
        if (evt.CompletedLevel < RuntimeLevelDatabase.Instance.GetLevelCount(null))
            Show($"Level {evt.CompletedLevel} done!", "Tap to go on", () => runner.ContinueSuccess(incrementLevel: true, GameSessionTriggerType.None));
        else
            Show("You did them all!", "Tap to begin again", () => runner.PlayLevel(1));
    }

    public void OnEventReceived(ref LevelFailEvent evt)
    {
        // Leaving a level by choice brings neither the event below nor a message.
        if (evt.IsFromQuit)
            return;
        // Nobody offers more moves yet.
        EventManager.Global.SendEvent(new AddMovesPopUpClosedEvent());
        // The session is fixed now, so that the method can tell after its waits whether it is
        // still the current one.
        ShowLossAsync(GameSession.Current!).Forget();
    }

    protected override void OnCreated() => EventManager.Global.AddListener<SessionInitializedEvent>(this);

    protected override void OnDestroyed() => EventManager.Global.RemoveListener<SessionInitializedEvent>(this);

    private async Promise ShowLossAsync(GameSession session)
    {
        OutOfMovesView view = BoardScene.Container.Resolve<OutOfMovesView>();
        await view.ShowAsync();
        await Promise.Wait(SecondsAfterLoss);
        await view.HideAsync();
        // Another session may have begun during the waits, and the message would then cover it.
        if (!session.IsCurrent)
            return;
        SfxPlayer.Instance.PlaySfx(EngineHost.Current.Assets.Get<AudioClip>("board/lose"));
        Show("Not this time!", "Tap to try again", SessionRunner.Instance.ContinueFail);
    }

    private void Show(string title, string invitation, Action goOn)
    {
        (m_title.Text, m_invitation.Text, m_goOn) = (title, invitation, goOn);
        m_message.SetActive(true);
    }

    private void GoOn()
    {
        // Hidden before the action runs, so the message is already gone when the next level
        // begins.
        m_message.SetActive(false);
        m_goOn!();
    }
}
