namespace Tallbrook.Engine.Loop;

/// <summary>The engine's own root stages, in the order in which a frame runs them.</summary>
public static class EngineStages
{
    /// <summary>The clock steps and the queued window events become this frame's input.</summary>
    public sealed class Begin;

    /// <summary>Starts, components, routines, work posted from other threads.</summary>
    public sealed class Update;

    /// <summary>The components' late update.</summary>
    public sealed class LateUpdate;

    /// <summary>Destroyed objects leave, the UI is laid out, the picture is drawn.</summary>
    public sealed class Finish;
}
