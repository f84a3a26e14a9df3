using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>A designer's value that counts only when its switch is on.</summary>
[Designer]
public struct Overridable<T>
{
    public bool Override;
    public T Value;

    public static implicit operator bool(Overridable<T> overridable) => overridable.Override;
}
