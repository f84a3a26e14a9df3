namespace Tallbrook.Engine.Graphics;

/// <summary>What draws the pictures, as the driver names itself.</summary>
public sealed record GraphicsInfo(string Name, string Vendor, string Api, string Version, int MaxTextureSize);
