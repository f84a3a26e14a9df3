using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

/// <summary>The upgrade view and the popups of the town.</summary>
public static class TownScreens
{
    public static void Add(Transform parent)
    {
        UpgradeProgressView.Add(parent);
        MetaInfoPopup.Add(parent);
        NotEnoughTicketsPopup.Add(parent);
        AreaComingSoonPopup.Add(parent);
        MetaScenePreviewClosePopup.Add(parent);
    }
}
