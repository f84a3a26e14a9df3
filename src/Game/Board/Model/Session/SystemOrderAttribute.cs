namespace Tallbrook.Board.Model;

/// <summary>Says where a system must stand in the list of the game mode, and why. A test holds the list against it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public abstract class SystemOrderAttribute(Type other, string reason) : Attribute
{
    internal Type Other => other;

    internal string Reason => reason;
}

public sealed class AfterAttribute<T>(string reason) : SystemOrderAttribute(typeof(T), reason)
    where T : GameSystem;

public sealed class BeforeAttribute<T>(string reason) : SystemOrderAttribute(typeof(T), reason)
    where T : GameSystem;
