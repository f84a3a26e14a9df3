using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>Erases the player and ends the program, after a question.</summary>
public sealed class ResetProgressButton : Popup
{
    /// <summary>Adds the button, and under the scene's root the question that it opens.</summary>
    public static ResetProgressButton Add(Transform parent, Transform root)
    {
        PopupKit kit = PopupKit.Framed(root, "ResetProgress", "Start Over?", Hue.Red, layer: UILayer.Two);
        kit.AddPicture("ui/otter_afraid");
        kit.Body.AddParagraph("Your levels, your city and all that you own will be erased, and the game will close.");
        kit.AddActionButton("Erase", Hue.Red);
        ResetProgressButton question = kit.Finish<ResetProgressButton>();
        parent.AddButton("Reset progress", Hue.Red, Kit.SmallButton with { X = 440f }).Clicked.Add(question.EnterPopup);
        return question;
    }

    public static void OnClicked()
    {
        EngineHost host = EngineHost.Current;
        JsonSaveFile save = GlobalSave.CurrentFile;
        Preferences preferences = host.Platform.Preferences;

        // Services write what they remember as the program ends, so the erasing comes after them.
        host.Ended += () =>
        {
            save.Clear();
            save.SaveToDisk();
            save.WaitForDisk();
            preferences.DeleteAll();
            preferences.Save();
        };
        host.Platform.Quit();
    }

    protected override void OnActionButtonClicked() => OnClicked();
}
