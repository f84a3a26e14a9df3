namespace Tallbrook.Framework.Core;

/// <summary>Shows or uses a value that somebody else watches.</summary>
public interface IConsumer<in T>
{
    void Consume(T value);
}
