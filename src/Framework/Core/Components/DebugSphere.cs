using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Marks a place in a scene for developers.</summary>
public sealed class DebugSphere : Component;
