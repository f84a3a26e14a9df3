using Tallbrook.Engine.Scene;

namespace Tallbrook.Screens;

/// <summary>The screens that belong to the board's scene.</summary>
public static class LevelScreens
{
    /// <summary>Adds the settings with their popups, and all that follows a loss.</summary>
    public static BoardOverlayView Add(Transform parent)
    {
        BoardOverlayView overlay = BoardOverlayView.Add(parent);
        QuitPopup.Add(parent, overlay, BoardSettingsView.Add(parent, overlay));
        QuitWarningPopup.AddAll(parent, overlay);
        AddMovesPopup.Add(parent);
        ContinuePopup.AddAll(parent);
        LevelFailedPopup.Add(parent);
        BuyLivesPopup.Add(parent, isInBoard: true);
        return overlay;
    }
}
