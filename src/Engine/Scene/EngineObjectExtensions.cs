using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Engine.Scene;

public static class EngineObjectExtensions
{
    /// <summary>
    /// Whether the reference is set and, if it is an engine object, not destroyed. It takes any reference, so that it
    /// also answers for components held as interfaces.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this object? reference) =>
        reference is not null && reference is not EngineObject { IsDestroyed: true };
}
