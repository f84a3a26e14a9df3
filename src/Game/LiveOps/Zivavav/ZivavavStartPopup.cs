/*
 * Introduces the event on the home screen and records that it has been seen. CanExecuteSequence
 * admits the popup if the player's level, the saved flag and the controller allow it. Showing,
 * skipping and closing it lead to MarkShown, which sets the flag and sends
 * ZivavavStartPopupShownEvent. The play button closes the popup and goes on to the pre-level
 * popup.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The step of the home screen's sequence that introduces the collecting event. Seeing it is what starts the event.</summary>
public sealed class ZivavavStartPopup : HomePopup
{
    private UiText m_title = null!;
    private UiImage m_picture = null!;
    private SoundingButton m_playButton = null!;

    private static BoolVariable WasShown => ZivavavSave.StartPopupShown;

    /// <param name="details">Opens above this popup.</param>
    public static ZivavavStartPopup Add(Transform parent, Popup details)
    {
        // The title is empty here because the event's name isn't known until OnShow, which also
        // sets the final picture and button text.
        PopupKit kit = PopupKit.Framed(parent, "ZivavavStartPopup", "", Hue.Violet);
        UiImage picture = kit.AddPicture("board/heart_red", 240f);
        Transform well = picture.Transform.Parent!;
        well.AddIcon("ui/otter_cheering", 330f, new Vector2(-270f, -30f));
        well.AddIcon("rewards/gift_blue", 230f, new Vector2(280f, -60f));
        kit.Body.AddParagraph("Collect these pieces and win your levels to earn rewards!");
        RectTransform progress = kit.Body.AddRect("Progress", Vector2.Zero, new Vector2(PopupKit.InnerWidth, 160f));
        Clock clock = ZivavavProgressAnimator.Add(progress, isInPopup: true).ProgressBar.Clock;
        kit.Body.AddButton("Rewards", Hue.Blue, Kit.NormalButton).Clicked.Add(details.EnterPopup);
        SoundingButton play = kit.AddActionButton("Play");
        return kit.Finish<ZivavavStartPopup>(popup =>
        {
            popup.m_title = kit.Title!;
            popup.m_picture = picture;
            popup.m_playButton = play;
            // The popup closes by itself when the event's time runs out while it is open.
            clock.RanOut += popup.ExitPopup;
        });
    }

    public override bool CanExecuteSequence() => CheckIfApplicable();

    public void TryEnterPreLevelPopup() => PreLevelPopupEnterHelper.TryEnterPreLevelPopup(Step);

    /// <summary>
    /// A skipped popup counts as seen too, so it won't be offered again for the same flag.
    /// </summary>
    protected override void OnSkipped() => MarkShown();

    protected override void OnShow()
    {
        base.OnShow();
        // Comes before the controller is read, because being seen is what starts the event, and
        // the name below is that of the active event.
        MarkShown();
        MainZivavavController controller = DI.Resolve<MainZivavavController>();
        m_title.Text = controller.ActiveEvent?.Name ?? "";
        m_picture.Sprite = controller.Target?.Icon;
        m_playButton.Label!.Text = PreLevelPopupEnterHelper.GetButtonText(Step);
    }

    protected override void OnActionButtonClicked()
    {
        ExitPopup();
        TryEnterPreLevelPopup();
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        // OnShow has normally set the flag by now, and MarkShown then does nothing.
        MarkShown();
    }

    /// <summary>
    /// Has several callers, and the flag lets only the first of them send the event. It is set
    /// before sending, so handlers already read it as true.
    /// </summary>
    private static void MarkShown()
    {
        if (WasShown.Value)
            return;
        WasShown.Value = true;
        EventManager.Global.SendEvent(new ZivavavStartPopupShownEvent());
    }

    private bool CheckIfApplicable()
    {
        // A missing threshold counts as 0. With a threshold of 20, level 19 is refused and level
        // 20 passes. This check comes first, so a missing controller isn't reported below the
        // threshold.
        if (UserInventory.Default.MaxReachedLevelValue < Variable.GetValue("Int_ZivavavStartLevelThreshold", 0))
            return false;
        if (DI.TryResolve<MainZivavavController>(out MainZivavavController? controller))
            return !WasShown.Value && controller.HasEvent();
        // Logged and not thrown: the popup is simply left out.
        Log.Exception(new InvalidOperationException($"Zivavav controller is null ({SceneObject.Name}, {SceneObject.InstanceId})"));
        return false;
    }
}
