/*
 * Shows the popup for trying a lost level again, built by PreLevelPopup with its own title and
 * state. It is entered as a UI state after a loss, or opens itself when lives have been bought;
 * OnEnterCompleted tells the two apart to decide on the failure sound. Closing it by the cross
 * quits the level.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Offers a lost level once more, or the way home.</summary>
public sealed class LevelFailedPopup : PreLevelPopup, IEventHandler<LivesPurchasedEvent>
{
    private bool m_isFromBuyLivesPurchase;

    protected override UIState AddLivesState => UIStatesDbConstants.BoardAddLives!;

    public AudioClip FailAudio { get; set; } = EngineHost.Current.Assets.Get<AudioClip>("board/lose");

    public static new LevelFailedPopup Add(Transform parent) => Build<LevelFailedPopup>(parent, "TryAgain", "Try again", WinStreakChestContext.Fail);

    public void OnEventReceived(ref LivesPurchasedEvent evt)
    {
        // No earlier popup hands on its parameters here, so the runner is taken from
        // SessionRunner.Instance.
        UIStateManager.BeginParameterWrite();
        UIStateManager.SetParameter(LevelEndParameters.RunnerKey, SessionRunner.Instance);
        // Set before the popup is entered, so that OnEnterCompleted finds it.
        m_isFromBuyLivesPurchase = true;
        EnterPopup();
    }

    [PublicAPI]
    public void GoToNextLevel()
    {
        SessionRunner.Instance.Next();
        ExitPopup();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Global.AddListener<LivesPurchasedEvent>(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Global.RemoveListener<LivesPurchasedEvent>(this);
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        // Coming back from the purchase of lives isn't a new loss and stays silent. An IsInBoard
        // parameter that is missing counts as false, so the sound is queued.
        bool isBack = m_isFromBuyLivesPurchase || (UIStateManager.TryGetParameter("IsInBoard", out bool isInBoard) && isInBoard);
        if (!isBack)
            GameSession.Current?.AudioManager.QueueAudio(FailAudio);
        // Holds for one entry only; if it stayed set, the next loss would be silent.
        m_isFromBuyLivesPurchase = false;
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        LevelQuitHelper.TryQuit(quit: true);
    }

    // The home screen isn't there to hear these.
    protected override void SendPopupShownEvent()
    {
    }

    protected override void SendPopupExitButtonClickedEvent()
    {
    }

    protected override void SendPopupActionButtonClickedEvent()
    {
    }
}
