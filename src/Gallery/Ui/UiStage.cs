using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>The least that screens and popups need around them.</summary>
internal static class UiStage
{
    /// <returns>The parent for what the page shows.</returns>
    public static Transform Add(Color? ground = null)
    {
        Camera camera = ViewCamera.Add(9f);
        camera.Background = ground ?? Color.FromHex("#6fb85a");
        camera.SceneObject.AddComponent<CameraTag>();
        UIStates states = new() { States = [.. EngineHost.Current.Assets.GetAll<UIState>("States")] };
        new SceneObject("States").AddComponent<UIStateManager>(m => m.UIStatesDb = states);
        Transform stage = new SceneObject("Stage").Transform;
        WarningTextCanvas.Add(stage);
        return stage;
    }

    /// <summary>Opens the popup of that class, which must be on the page already, as those of the home screen are on theirs.</summary>
    public static void Open<T>()
        where T : Popup
    {
        T? popup = EngineHost.Current.World.FindFirst<T>();
        (popup ?? throw new InvalidOperationException($"The page has no {typeof(T).Name}.")).EnterPopup();
    }

    /// <summary>Opens the popup, and leaves a button behind it that opens it again.</summary>
    public static void Show(Popup popup)
    {
        Kit.AddScreen(null, "Opener", CanvasOrder.Page).Transform.AddButton("Open", size: Kit.NormalButton).Clicked.Add(popup.EnterPopup);
        popup.EnterPopup();
    }
}
