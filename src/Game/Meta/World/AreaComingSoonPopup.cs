/*
 * Builds a framed popup with a cheering picture, a text and a single button, whose press only
 * closes it.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Tells a player that he has built everything.</summary>
public sealed class AreaComingSoonPopup : Popup
{
    internal static AreaComingSoonPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "AreaComingSoon", "All Built!");
        kit.Body.AddScene("ui/otter_cheering").AddIcon("ui/build", 300f);
        kit.Body.AddParagraph("You have built all of Tallbrook!\nNow your tickets keep it in repair.");
        kit.AddActionButton("Go on");
        return kit.Finish<AreaComingSoonPopup>();
    }

    /// <summary>
    /// Replaces the base handling instead of adding to it, so nothing but the exit happens here.
    /// </summary>
    protected override void OnActionButtonClicked() => ExitPopup();
}
