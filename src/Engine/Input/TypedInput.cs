namespace Tallbrook.Engine.Input;

/// <summary>One step of typing: either a piece of <paramref name="Text"/> or an editing key, held keys repeating.</summary>
public readonly record struct TypedInput(string? Text, Key Key, bool Shift = false, bool Command = false);
