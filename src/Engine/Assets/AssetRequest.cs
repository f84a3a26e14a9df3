using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>A load that goes on while the game does. Whoever asked for it releases it when the asset is no longer needed.</summary>
public sealed class AssetRequest<T> : IAssetRequest, IAsyncOperation
    where T : EngineObject
{
    private readonly Task m_preparation;
    private readonly Func<T> m_load;
    private readonly Action m_release;

    internal AssetRequest(string name, Task preparation, Func<T> load, Action release)
    {
        Name = name;
        m_preparation = preparation;
        m_load = load;
        m_release = release;
    }

    /// <summary>Raised once, when the load has ended well or badly, unless the request was released before.</summary>
    public event Action<AssetRequest<T>>? Completed;

    Task IAssetRequest.Preparation => m_preparation;

    public string Name { get; }

    public bool IsDone { get; private set; }

    /// <summary>False after <see cref="Release"/>.</summary>
    public bool IsValid { get; private set; } = true;

    /// <summary>The asset, or null while it is loading, after a failure and after the release.</summary>
    public T? Result { get; private set; }

    /// <summary>Why there is no result. It is in the log too.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>
    /// Gives the asset back. After the last release the store forgets it, and its memory becomes free when nothing
    /// shows it any more. A second call does nothing.
    /// </summary>
    public void Release()
    {
        if (!IsValid)
            return;
        IsValid = false;
        Result = null;
        m_release();
    }

    bool IAssetRequest.TryFinish()
    {
        if (!IsValid)
            return true;
        if (!m_preparation.IsCompleted)
            return false;
        try
        {
            m_preparation.GetAwaiter().GetResult();
            Result = m_load();
        }
        catch (Exception exception)
        {
            Failure = exception;
            EngineLog.Exception(exception);
        }

        IsDone = true;
        Completed?.Invoke(this);
        return true;
    }
}
