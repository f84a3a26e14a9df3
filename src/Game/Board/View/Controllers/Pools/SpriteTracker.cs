using JetBrains.Annotations;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A note on a lent renderer, for a developer who looks for the one who didn't give it back.</summary>
[PublicAPI]
public sealed class SpriteTracker : Component
{
    public string SessionGuid { get; set; } = "";

    public string Stacktrace { get; set; } = "";
}
