namespace Tallbrook.Framework.Memory;

public interface IDisposedCheck
{
    bool IsDisposed { get; }
}
