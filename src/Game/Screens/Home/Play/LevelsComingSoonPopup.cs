/*
 * Builds a popup with a picture, a line of text and one button, and opens it whenever a
 * NoMoreLevelsEvent arrives. It starts to listen on creation, so Add must have run before the
 * event is sent; the button only closes it.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>Tells a player that he has won every level.</summary>
public sealed class LevelsComingSoonPopup : Popup, IEventHandler<NoMoreLevelsEvent>
{
    public static LevelsComingSoonPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "LevelsComingSoon", "Well Played!");
        kit.AddPicture("ui/otter_cheering");
        kit.Body.AddParagraph("You have won every level of Tallbrook!");
        kit.AddActionButton("OK");
        return kit.Finish<LevelsComingSoonPopup>();
    }

    public void OnEventReceived(ref NoMoreLevelsEvent evt) => EnterPopup();

    protected override void OnCreated() => this.Listen<NoMoreLevelsEvent>();

    protected override void OnActionButtonClicked() => ExitPopup();
}
