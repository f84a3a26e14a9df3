/*
 * Lays a clear full-screen popup with a single Back button over the visited area; a press asks for
 * the end of the preview and closes the popup.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The way back from a visit to a finished area.</summary>
public sealed class MetaScenePreviewClosePopup : Popup
{
    internal static MetaScenePreviewClosePopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.FullScreen(parent, "UpgradableSceneClosePopup", Color.Clear);

        // Input stays blocked for everything else during the visit.
        kit.Canvas.SortingOrder = CanvasOrder.Blocker + 1;
        SoundingButton back = kit.AddActionButton("Back", Hue.Blue).Pin(Alignment.Bottom, 0f, 170f);
        // The escape key then does the same as a press on the button.
        back.AnswersEscape = true;
        kit.PopIn(back.Transform);
        return kit.Finish<MetaScenePreviewClosePopup>();
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        // Sent before the exit, so the request is out by the time the popup begins to close.
        EventManager.Global.SendEvent(new SagaScenePreviewCloseRequest());
        ExitPopup();
    }
}
