namespace Tallbrook.Engine.Graphics;

/// <summary>Turns draw lists into pictures. Used on the main thread only.</summary>
public interface IGraphicsDevice : IDisposable
{
    /// <summary>Called before the first pass of a frame, which begins with a black window of that size in pixels.</summary>
    void BeginFrame(int width, int height);

    /// <summary>Draws the list with a cleared stencil.</summary>
    void Draw(in DrawPass pass, DrawList list);

    /// <summary>Called after the last pass, before the window shows the frame.</summary>
    void EndFrame();

    /// <summary>
    /// The pixels of a texture that was drawn into, or of the window between two frames; four bytes each, rows from the
    /// bottom up.
    /// </summary>
    byte[] Read(RenderTexture? texture);

    /// <summary>
    /// Between two frames, copies a part of a texture that was drawn into, or of the window, into all of another one. A device without
    /// pixels does nothing.
    /// </summary>
    void Copy(RenderTexture? source, in Rect area, RenderTexture target)
    {
    }

    /// <summary>Takes a picture before it is drawn. A device that has no use for that does nothing.</summary>
    void Upload(Texture texture)
    {
    }
}
