namespace Tallbrook.Framework.Core;

/// <summary>Names the class that <see cref="DI"/> creates for an interface or abstract class that nobody has bound.</summary>
[AttributeUsage(AttributeTargets.Interface | AttributeTargets.Class, Inherited = false)]
public sealed class DefaultBindingAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
