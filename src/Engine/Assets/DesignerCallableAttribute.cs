namespace Tallbrook.Engine.Assets;

/// <summary>Lets designer data name the method as the callback of an event. It takes one argument or none.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DesignerCallableAttribute : Attribute;
