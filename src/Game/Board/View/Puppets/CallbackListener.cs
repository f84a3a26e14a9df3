using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>The base of components that the events of a puppet's clips call.</summary>
public class CallbackListener : Component;
