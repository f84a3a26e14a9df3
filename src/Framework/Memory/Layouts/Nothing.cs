namespace Tallbrook.Framework.Memory;

/// <summary>The value of a map that is used as a set.</summary>
internal readonly struct Nothing;
