using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Tells a player who has built everything that more is to come.</summary>
public sealed class AreaComingSoonPopup : Popup
{
    internal static AreaComingSoonPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "AreaComingSoon", "Coming Soon");
        kit.Body.AddScene("ui/otter_cheering").AddIcon("ui/build", 300f);
        kit.Body.AddParagraph("You have built all of Tallbrook!\nNew areas are on their way.");
        kit.AddActionButton("Go on");
        return kit.Finish<AreaComingSoonPopup>();
    }

    protected override void OnActionButtonClicked() => ExitPopup();
}
