using System.Reflection;

namespace Tallbrook.Engine.Assets;

/// <summary>How the reader of designer data binds the calls that a file names.</summary>
internal interface IDesignerEvent
{
    /// <summary>Type of the value that the event passes on, or null without one.</summary>
    Type? ValueType { get; }

    /// <summary>A new event with the same callbacks and no listeners.</summary>
    IDesignerEvent Copy();

    /// <param name="argument">The arguments that the data fixes; null passes the event's own value.</param>
    void Bind(object target, MethodInfo method, object?[]? argument);
}
