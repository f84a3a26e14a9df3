using Tallbrook.Engine.Loop;

namespace Tallbrook.Platform;

/// <summary>Hands notifications over to the main thread. Once it is disposed none comes, not even one that was under way.</summary>
internal sealed class MainThreadListener<T> : IDisposable
{
    private readonly IDisposable m_registration;
    private Action<T>? m_listener;

    public MainThreadListener(Action<T> listener, Func<Action<T>, IDisposable> register)
    {
        m_listener = listener;
        // The engine's own queue, since a long history comes all at once and the framework's has a limit.
        MainThreadQueue mainThread = EngineHost.Current.MainThread;
        m_registration = register(value => mainThread.Post(_ => m_listener?.Invoke(value), null));
    }

    public void Dispose()
    {
        m_listener = null;
        m_registration.Dispose();
    }
}
