using System.Reflection;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Core;

/// <summary>All that happens between the start of the engine and the first frame, in its order.</summary>
public static class FrameworkBoot
{
    /// <param name="game">The assembly whose classes data may name, besides the framework's own.</param>
    public static void Run(EngineHost host, Assembly game, Action loadFirstScene)
    {
        host.Data.Register(typeof(FrameworkBoot).Assembly);
        host.Data.Register(game);
        PlayerLoopUtility.Initialize();
        UnmanagedMemoryPlayerLoop.Begin().Forget();
        Variable.Initialize();
        Config.Initialize();
        new SceneObject("Services").AddComponent<ServiceLoader>(loader => loader.Managers = host.Assets.GetAll<Service>("Services"));
        loadFirstScene();
        ThreadUtility.Initialize();
    }
}
