namespace Tallbrook.Engine.Scene;

/// <summary>Hooks of components with a lower order run first; without the attribute the order is 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExecutionOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
