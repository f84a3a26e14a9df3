using Tallbrook.App.Admin;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Screens;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>What a level and the home screen both need.</summary>
public static class SharedScene
{
    /// <summary>The object layer of everything in this scene.</summary>
    public const string Layer = "Shared";

    /// <summary>The camera "Main". It draws last: the screens at home, and in a level what this scene puts above the board.</summary>
    public static Camera Camera => CameraTag.Get("Main", search: true)!.Camera!;

    public static void Build(SceneObject root)
    {
        root.Layer = ObjectLayers.IndexOf(Layer);
        Camera camera = ViewCamera.Add(width: 9f, parent: root.Transform);
        camera.Depth = 10f;
        camera.SceneObject.AddComponent<CameraTag>();
        MainCameraMask.ShowHome(camera);

        AddStates(root.Transform);
        LoadingScreen.Add(root.Transform, camera);
        GlobalInputBlocker.Add(root.Transform);
        WarningTextCanvas.Add(root.Transform);
        SocialAPITester.Add(root.Transform);
        AdminTools.Add(root.Transform);
        new SceneObject("Vibration", root.Transform).AddComponent<VibrationEnabledStateTracker>();
        InGameShopManager.Add(root.Transform);
        SceneFade.Add(root.Transform);
        WellDoneView.Add(root.Transform);
        PowerUpPurchasePopUp.Add(root.Transform);
    }

    /// <summary>Adds the manager of all states that the data names.</summary>
    internal static void AddStates(Transform parent) => new SceneObject("States", parent).AddComponent<UIStateManager>(m =>
        m.UIStatesDb = new UIStates { States = [.. EngineHost.Current.Assets.GetAll<UIState>("States")] });
}
