/*
 * Lets code reorder a container's elements without knowing their type.
 */
namespace Tallbrook.Framework.Memory;

public interface IUnmanagedIndexable
{
    int Count { get; }

    void Swap(int i, int j);
}
