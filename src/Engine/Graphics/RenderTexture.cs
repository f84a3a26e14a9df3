namespace Tallbrook.Engine.Graphics;

/// <summary>A texture that cameras draw into. Its pixels live on the device alone.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height);
