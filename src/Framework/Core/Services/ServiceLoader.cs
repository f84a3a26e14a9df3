/*
 * Claims the singleton role, ties Service to the engine's events and then starts the services;
 * afterwards it passes each update and late update on to them.
 */
using System.Collections;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Starts the services and passes on to them what happens to the program. It outlives scenes.</summary>
[ExecutionOrder(-1000)]
public sealed class ServiceLoader : SingletonBehaviour<ServiceLoader>
{
    /// <summary>
    /// Read once, in OnCreated, so it must be set before then.
    /// </summary>
    public IReadOnlyList<Service> Managers { get; set; } = [];

    protected override void OnCreated()
    {
        // A duplicate must end here, or the services would be started again and hear each event
        // twice.
        if (!SetupInstance(persistOnLoad: true))
            return;
        EngineHost host = EngineHost.Current;
        host.World.SceneLoaded += Service.NotifySceneLoad;
        host.FocusChanged += Service.NotifyApplicationFocus;
        host.Quitting += Service.NotifyApplicationQuit;
        Service.RuntimeInitializeManagers(this, Managers);
    }

    protected override void OnStart()
    {
        // Keeps a duplicate from sending OnLateCreate a second time.
        if (Instance == this)
            StartRoutine(CreateLate());
    }

    protected override void OnUpdate() => Service.NotifyUpdate();

    protected override void OnLateUpdate() => Service.NotifyLateUpdate();

    private static IEnumerator CreateLate()
    {
        for (int frame = 0; frame < 3; frame++)
            yield return null;
        Service.NotifyLateCreate();
    }
}
