namespace Tallbrook.Engine.Assets;

/// <summary>An asset is missing, damaged or of another type than the one asked for.</summary>
public sealed class AssetException(string message, Exception? inner = null) : Exception(message, inner);
