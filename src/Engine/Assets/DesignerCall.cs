using System.Reflection;

namespace Tallbrook.Engine.Assets;

/// <summary>A callback of an event as data names it.</summary>
[Designer]
internal sealed class DesignerCall
{
    public DataAsset? Target { get; set; }

    public string Method { get; set; } = "";

    /// <summary>Passed in place of the event's own value when set.</summary>
    public string? Argument { get; set; }

    /// <exception cref="DesignerDataException">The target has no callable method that fits.</exception>
    public void BindTo(IDesignerEvent designerEvent, DesignerData data)
    {
        if (Target is null)
            throw new DesignerDataException("A call needs a target.");
        MethodInfo method = Target.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .FirstOrDefault(m => m.Name == Method && m.IsDefined(typeof(DesignerCallableAttribute)))
            ?? throw new DesignerDataException($"{Target} has no method \"{Method}\" that data may call.");
        Type? parameter = method.GetParameters().FirstOrDefault()?.ParameterType;
        if (parameter is null)
            designerEvent.Bind(Target, method, []);
        else if (Argument is not null)
            designerEvent.Bind(Target, method, [data.ParseText(Argument, parameter)]);
        else if (parameter.IsAssignableFrom(designerEvent.ValueType))
            designerEvent.Bind(Target, method, null);
        else
            throw new DesignerDataException($"The event has no {DesignerType.Describe(parameter)} for {Method}.");
    }
}
