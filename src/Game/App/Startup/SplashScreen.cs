using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>The first scene. It gets ready what every screen needs, and hands over to the <see cref="Initializer"/>.</summary>
public sealed class SplashScreen : Component
{
    public const string SceneName = "Splash";

    private SceneObject m_initializer = null!;

    public static void Build()
    {
        SceneObject initializer = Initializer.Add();
        new SceneObject(nameof(SplashScreen)).AddComponent<SplashScreen>(s => s.m_initializer = initializer);
    }

    protected override void OnCreated() => m_initializer.KeepAcrossScenes();

    protected override void OnStart()
    {
        // There is nothing to look at before the splash.
        EngineHost.Current.Assets.WaitForLoads();
        Run().Forget();
    }

    private async Promise Run()
    {
        await Promise.WaitFrames(2);
        BuildParameters build = BuildParameters.Instance;
        Variable.Get<StringVariable>("String_AppVersion").Value = $"{EngineHost.Current.Platform.AppVersion}.{build.BuildNumber} @{build.BranchName}";
        // The services are created late meanwhile.
        await Promise.WaitFrames(2);
        GameScenes.RegisterGroups();
        await Promise.Yield();
        DI.Resolve<IUpdateSubscriptionManager>();
        DI.Resolve<TimedScheduler>();
        DI.Resolve<EventManager>();
        m_initializer.SetActive(true);
        await Promise.Yield();
        SceneObject.Destroy();
    }
}
