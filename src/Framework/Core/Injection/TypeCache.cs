/*
 * Holds typeof(T) in a static field, set once for each T.
 */
namespace Tallbrook.Framework.Core;

public static class TypeCache<T>
{
    public static readonly Type Type = typeof(T);
}
