using Tallbrook.Framework.Async;

namespace Tallbrook.Platform;

/// <summary>Hands notifications over to the main thread. Once it is disposed none comes, not even one that was under way.</summary>
internal sealed class MainThreadListener<T> : IDisposable
{
    private readonly IDisposable m_registration;
    private Action<T>? m_listener;

    public MainThreadListener(Action<T> listener, Func<Action<T>, IDisposable> register)
    {
        m_listener = listener;
        m_registration = register(value => ThreadUtility.RunOnMainThread(() => m_listener?.Invoke(value)));
    }

    public void Dispose()
    {
        m_listener = null;
        m_registration.Dispose();
    }
}
