/*
 * Introduces an event by a popup that runs as a step of the main sequence, as long as its shown
 * flag is unset. The sequence asks CheckIfApplicable whether the step is due; ExecuteSequenceAsync
 * then opens the popup and waits until OnExitCompleted sets m_popupClosed. Showing the popup,
 * closing it by the cross and collecting the sequence's rewards all end in MarkShown, which sets
 * the flag and announces it.
 */
using Tallbrook.App;
using Tallbrook.App.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What the popup needs to know of the collecting event. Its controller binds itself in <see cref="DI"/> as this.</summary>
public interface IZivavavSchedule
{
    /// <summary>Whether an event that wasn't played yet is on now.</summary>
    bool HasEvent();
}

/// <summary>The step of the home screen's sequence that introduces the collecting event. Seeing it is what starts the event.</summary>
public sealed class ZivavavStartPopup : Popup, IBlockSequence, IEventHandler<MainSequenceStartedEvent>, IEventHandler<MainSequenceFinishedEvent>
{
    private bool m_popupClosed;
    private bool m_isInSequence;

    private static BoolVariable WasShown => Variable.Get<BoolVariable>("Bool_ZivavavStartPopupShown");

    public static ZivavavStartPopup Add(Transform parent, string title, string picture, string text)
    {
        PopupKit kit = PopupKit.Framed(parent, "ZivavavStartPopup", title, Hue.Violet);
        kit.AddPicture(picture, 320f);
        kit.Body.AddParagraph(text);
        kit.AddActionButton("Play");
        return kit.Finish<ZivavavStartPopup>();
    }

    public bool CanExecuteSequence() => CheckIfApplicable();

    public bool WillExecuteBlockAction() => CheckIfApplicable();

    public async Promise ExecuteSequenceAsync()
    {
        if (!CheckIfApplicable())
            return;
        // Still true from an earlier showing, it would end the wait below at once.
        m_popupClosed = false;
        EnterPopup();
        await Promise.WaitUntil(() => m_popupClosed);
    }

    public void CollectAllSequenceRewards()
    {
        // Counts the introduction as seen without opening the popup. The check keeps it from being
        // used up while the player is below the level threshold or no event is on.
        if (CheckIfApplicable())
            MarkShown();
    }

    public void TryEnterPreLevelPopup() => PreLevelPopupEnterHelper.TryEnterPreLevelPopup(this);

    public void OnEventReceived(ref MainSequenceStartedEvent evt) => m_isInSequence = true;

    public void OnEventReceived(ref MainSequenceFinishedEvent evt) => m_isInSequence = false;

    protected override void OnCreated()
    {
        MainSequenceManager.Steps.AddChildRuntime(this);
        EventManager.Global.AddListener<MainSequenceStartedEvent>(this);
        EventManager.Global.AddListener<MainSequenceFinishedEvent>(this);
    }

    protected override void OnDestroyed()
    {
        EventManager.Global.RemoveListener<MainSequenceStartedEvent>(this);
        EventManager.Global.RemoveListener<MainSequenceFinishedEvent>(this);
    }

    protected override void OnShow()
    {
        base.OnShow();
        // The player must be able to press the buttons. OnExitCompleted blocks the input again if
        // the sequence is still running.
        GlobalInputBlocker.Instance.UnblockInput();
        MarkShown();
    }

    protected override void OnActionButtonClicked()
    {
        ExitPopup();
        TryEnterPreLevelPopup();
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        MarkShown();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        // The block is back before m_popupClosed lets the sequence go on. Outside a sequence the
        // input stays open.
        if (m_isInSequence)
            GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);
        m_popupClosed = true;
    }

    private static void MarkShown()
    {
        // The cross calls this after OnShow already has, and the guard keeps the event from being
        // sent twice. The flag is set before the event goes out, so listeners find it set.
        if (WasShown.Value)
            return;
        WasShown.Value = true;
        EventManager.Global.SendEvent(new ZivavavStartPopupShownEvent());
    }

    private bool CheckIfApplicable()
    {
        // With a threshold of 10, level 9 fails and level 10 passes. As this comes first, a
        // missing schedule is logged only for players who have reached the threshold.
        if (Variable.GetValue("Int_MaxReachedLevel", 0) < Variable.GetValue("Int_ZivavavStartLevelThreshold", 0))
            return false;
        if (DI.TryResolve<IZivavavSchedule>(out IZivavavSchedule? schedule))
            return !WasShown.Value && schedule.HasEvent();
        Log.Exception(new InvalidOperationException($"Zivavav controller is null ({SceneObject.Name}, {SceneObject.InstanceId})"));
        return false;
    }
}
