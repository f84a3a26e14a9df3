namespace Tallbrook.Engine.Assets;

/// <summary>Data doesn't fit the declared fields. The message names the source, the line and the field where they are known.</summary>
public sealed class DesignerDataException(string message, Exception? inner = null) : Exception(message, inner);
