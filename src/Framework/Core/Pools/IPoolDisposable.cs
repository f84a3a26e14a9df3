namespace Tallbrook.Framework.Core;

/// <summary>Told when the pool frees its items.</summary>
public interface IPoolDisposable
{
    void PoolDispose();
}
