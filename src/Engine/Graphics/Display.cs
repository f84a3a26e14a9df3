
namespace Tallbrook.Engine.Graphics;

/// <summary>Draws the frame: every camera in ascending depth, into the portrait view of the window or its own texture.</summary>
public sealed class Display
{
    private readonly GameView m_view;
    private readonly List<Camera> m_cameras = [];
    private readonly Painter m_painter = new();

    internal Display(GameView view, IGraphicsDevice device)
    {
        m_view = view;
        Device = device;
    }

    public IGraphicsDevice Device { get; }

    internal RenderQueue Queue { get; } = new();

    internal void Add(Camera camera) => m_cameras.Add(camera);

    internal void Remove(Camera camera) => m_cameras.Remove(camera);

    internal void Draw()
    {
        Device.BeginFrame((int)m_view.WindowSize.X, (int)m_view.WindowSize.Y);
        m_cameras.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.InstanceId - b.InstanceId);
        foreach (Camera camera in m_cameras)
        {
            Queue.Paint(camera, m_painter);
            Device.Draw(new DrawPass(camera.Target, camera.Target is { } target ? new Rect(0f, 0f, target.Width, target.Height) : new Rect(m_view.Offset, m_view.Size), camera.Background, camera.WorldToClip), m_painter.List);
            m_painter.List.Clear();
        }

        Device.EndFrame();
        Queue.UpdateVisibility();
    }
}
