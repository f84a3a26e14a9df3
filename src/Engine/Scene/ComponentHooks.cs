namespace Tallbrook.Engine.Scene;

/// <summary>The per-frame hooks that a component type overrides.</summary>
[Flags]
internal enum ComponentHooks
{
    None = 0,
    Start = 1,
    Update = 2,
    LateUpdate = 4,
}
