/*
 * Holds the services in static lists and carries start, scene, frame, focus and quit events to
 * their hooks. RuntimeInitializeManagers fills s_managers in order; a service enters
 * s_initializedServices only when the base NotifyInitializationComplete runs for it. OnCreate,
 * OnLateCreate and scene loads go through the first list, while updates, focus and quit go through
 * the second, all by way of Call. Clock values and cancellation tokens are brought up to date
 * before the hooks that may read them.
 */
using System.Collections;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

public abstract partial class Service
{
    private static readonly List<Service> s_managers = [];
    /// <summary>
    /// In the order in which services became ready, so a slow one with a low ExecutionOrder can
    /// come after the others.
    /// </summary>
    private static readonly List<Service> s_initializedServices = [];
    private static readonly HashSet<Type> s_completedTypes = [];
    private static CancellationTokenSource s_appPause = new();
    private static bool s_isInitializing;

    /// <summary>All services in the order in which they are called.</summary>
    public static IReadOnlyList<Service> Managers => s_managers;

    public static IReadOnlyList<Service> InitializedServices => s_initializedServices;

    public static bool AppIsQuitting { get; private set; }

    /// <summary>Signalled when the program ends.</summary>
    public static CancellationToken AppQuitCancellationToken => AppQuitCancellationTokenSource.Token;

    public static CancellationTokenSource AppQuitCancellationTokenSource { get; private set; } = new();

    /// <summary>Signalled when the player turns away from the game. There is a new one each time he comes back.</summary>
    public static CancellationToken AppPauseCancellationToken => s_appPause.Token;

    /// <inheritdoc cref="EventManager.Global"/>
    public static EventManager EventManager => EventManager.Global;

    protected static float DeltaTime { get; private set; }

    protected static float UnscaledDeltaTime { get; private set; }

    protected static float EngineTime { get; private set; }

    protected static float UnscaledEngineTime { get; private set; }

    /// <summary>Milliseconds of the wall clock at the last update or late update.</summary>
    protected static long UnixTimestamp { get; private set; }

    /// <summary>Starts the services. Each step is done for all of them before the next begins.</summary>
    public static void RuntimeInitializeManagers(ServiceLoader loader, IEnumerable<Service> managers)
    {
        // A hook that calls this during the start is turned away, since the lists are being
        // walked.
        if (s_isInitializing)
        {
            EngineLog.Exception(new InvalidOperationException("GlobalManager.RuntimeInitializeManagers() called recursively. This is not allowed."));
            return;
        }

        s_isInitializing = true;
        StaticLifetimeUtility.RegisterDisposeCallback(Reset);
        // OrderBy is stable: with the orders 0, -5 and 0 the second service comes first and the
        // other two keep their given order.
        s_managers.AddRange(managers.OrderBy(m => m.ExecutionOrder));
        // Comes before the first OnCreate, so that a service can already reach a later one through
        // Instance there.
        foreach (Service service in s_managers)
            service.PrepareSingletonInstance();
        Call(s_managers, service =>
        {
            // Set just before the service's own OnCreate, so HelperBehaviour isn't there yet in
            // PrepareSingletonInstance.
            service.m_helperBehaviour = loader;
            service.OnCreate();
        }, nameof(OnCreate));
        Call(s_managers, static service => service.NotifyInitializationComplete(), nameof(NotifyInitializationComplete));
        // Services that aren't ready by now miss this first focus and wait for the next change.
        NotifyApplicationFocus(true);
        s_isInitializing = false;
    }

    public static void NotifyLateCreate() => Call(s_managers, static service => service.OnLateCreate(), nameof(OnLateCreate));

    /// <summary>Calls back once all services of exactly these classes are ready, at once if they are.</summary>
    public static void WaitForInitialization(Action? onCompleted, params Type[] types)
    {
        WaitForTypes().Start();

        IEnumerator WaitForTypes()
        {
            // Without types the wait ends at once; with a class that never becomes ready it goes
            // on.
            while (!s_completedTypes.IsSupersetOf(types))
                yield return null;
            onCompleted?.Invoke();
        }
    }

    internal static void NotifySceneLoad(GameScene scene, SceneLoadMode mode) =>
        Call(s_managers, service => service.OnSceneLoad(scene, mode), nameof(OnSceneLoad));

    internal static void NotifyUpdate()
    {
        Clock clock = EngineHost.Current.Clock;
        DeltaTime = clock.DeltaTime;
        UnscaledDeltaTime = clock.UnscaledDeltaTime;
        EngineTime = (float)clock.Time;
        UnscaledEngineTime = (float)clock.UnscaledTime;
        UnixTimestamp = TimeUtility.UnixMilliseconds;
        Call(s_initializedServices, static service => service.OnUpdate(), nameof(OnUpdate));
    }

    internal static void NotifyLateUpdate()
    {
        // The wall clock is read again, but the delta and engine times stay those of the last
        // NotifyUpdate.
        UnixTimestamp = TimeUtility.UnixMilliseconds;
        Call(s_initializedServices, static service => service.OnLateUpdate(), nameof(OnLateUpdate));
    }

    internal static void NotifyApplicationFocus(bool hasFocus)
    {
        Log.Breadcrumb(hasFocus ? "App foreground" : "App background");
        // A cancelled source can't be used again, so coming back makes a new one. Focus gained
        // without a loss before it, as at the start, keeps the source, and tokens already handed
        // out stay linked to it.
        if (!hasFocus)
            s_appPause.Cancel();
        else if (s_appPause.IsCancellationRequested)
            s_appPause = new CancellationTokenSource();
        Call(s_initializedServices, service => service.OnFocus(hasFocus), nameof(OnFocus));
    }

    internal static void NotifyApplicationQuit()
    {
        Log.Breadcrumb("App quit");
        // The flags are set before the cancel, because callbacks on the token run inside Cancel
        // and may ask for them.
        ApplicationUtility.IsQuitting = true;
        AppIsQuitting = true;
        AppQuitCancellationTokenSource.Cancel();
        Call(s_initializedServices, static service => service.OnQuit(), nameof(OnQuit));
    }

    private static void Reset()
    {
        s_managers.Clear();
        s_initializedServices.Clear();
        s_completedTypes.Clear();
        AppQuitCancellationTokenSource = new CancellationTokenSource();
        s_appPause = new CancellationTokenSource();
        ApplicationUtility.IsQuitting = false;
        AppIsQuitting = false;
    }

    /// <summary>
    /// Walks by index because a hook may add to the list, which would make a foreach throw.
    /// </summary>
    private static void Call(List<Service> services, Action<Service> hook, string name)
    {
        // A service that becomes ready meanwhile joins at the end.
        for (int i = 0; i < services.Count; i++)
        {
            try
            {
                hook(services[i]);
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException($"Exception in {services[i].TypeName}.{name}()", exception));
            }
        }
    }
}
