using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Graphics;

/// <summary>Draws the frame: every camera in ascending depth, into the portrait view of the window or its own texture.</summary>
public sealed class Display
{
    private readonly GameView m_view;
    private readonly Surround m_surround = new();
    private readonly RenderTexture m_warmUpTarget = new("warm-up", 1, 1);
    private readonly List<Camera> m_cameras = [];
    private readonly Painter m_painter = new();
    private readonly TextureMemory m_textures;

    internal Display(GameView view, IGraphicsDevice device)
    {
        m_view = view;
        Device = device;
        m_textures = new TextureMemory(device);
    }

    public IGraphicsDevice Device { get; }

    internal RenderQueue Queue { get; } = new();

    /// <summary>Of one layer and order, what lies furthest along it is drawn first. Without it, the way that the camera looks counts.</summary>
    public Vector3? SortAxis
    {
        get => Queue.SortAxis;
        set => Queue.SortAxis = value;
    }

    /// <summary>
    /// Has the device prepare the shader now, which takes a moment, and not at its first use in the game. It draws a triangle
    /// without area where nobody sees it.
    /// </summary>
    public void WarmUp(Shader shader)
    {
        m_painter.Paint(new PaintState(new Material(shader), Matrix4x4.Identity, Color.White), [default], [0, 0, 0]);
        Draw(new DrawPass(m_warmUpTarget, new Rect(0f, 0f, 1f, 1f), null, Matrix4x4.Identity));
    }

    /// <summary>Has a picture read in the background that will soon be drawn. It counts as used from now on.</summary>
    /// <returns>Done when the device has it.</returns>
    public Task Prepare(Texture texture) => m_textures.Prepare(texture);

    /// <summary>Has all pictures read that the object and those below it will show when it is switched on.</summary>
    /// <inheritdoc cref="Prepare(Texture)" path="/returns"/>
    public Task Prepare(SceneObject root)
    {
        List<Task> coming = [];
        Prepare(root, coming);
        return coming.Count == 0 ? Task.CompletedTask : Task.WhenAll(coming);
    }

    /// <summary>Done when all pictures are there that anybody has asked for.</summary>
    public Task FinishPreparing() => m_textures.FinishPreparing();

    /// <summary>
    /// Frees the pictures that weren't shown for longest, as far as memory has no room for them. They are read again when they are drawn.
    /// It may take some milliseconds.
    /// </summary>
    public void UnloadUnused()
    {
        m_textures.UnloadUnused();
        NativeHeap.GiveBackFreeMemory();
    }

    /// <inheritdoc cref="AssetStore.WaitForLoads"/>
    internal void WaitForPictures() => m_textures.WaitForPictures();

    internal void Add(Camera camera) => m_cameras.Add(camera);

    internal void Remove(Camera camera) => m_cameras.Remove(camera);

    internal void Draw()
    {
        m_textures.BeginFrame();
        bool hasMargins = m_view.Size != m_view.WindowSize;
        if (hasMargins && m_surround.TryFollow(m_painter))
            Draw(new DrawPass(m_surround.Picture, new Rect(0f, 0f, m_surround.Picture.Width, m_surround.Picture.Height), null, Matrix4x4.Identity));
        Device.BeginFrame((int)m_view.WindowSize.X, (int)m_view.WindowSize.Y);
        if (hasMargins)
            DrawSurround();
        m_cameras.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.InstanceId - b.InstanceId);
        foreach (Camera camera in m_cameras)
        {
            Queue.Paint(camera, m_painter);
            Rect viewport = camera.Target is { } target
                ? new Rect(0f, 0f, target.Width, target.Height)
                : new Rect(m_view.Offset, m_view.Size);
            Draw(new DrawPass(camera.Target, viewport, camera.Background, camera.WorldToClip));
        }

        Device.EndFrame();
        if (hasMargins)
            m_surround.Copy(m_view, Device);
        m_textures.EndFrame();
        Queue.UpdateVisibility();
    }

    private void Prepare(SceneObject node, List<Task> coming)
    {
        foreach (Component component in node.Components)
        {
            if (component is IPictured { Picture: { } picture } && component.Enabled && Prepare(picture) is { IsCompleted: false } task)
                coming.Add(task);
        }

        foreach (Transform child in node.Transform.Children)
        {
            // What a canvas shows is known when it has been created, since many are then switched off.
            if (child.SceneObject.ActiveSelf && child.SceneObject.GetComponent<Canvas>() is null or { Enabled: true, IsCreated: true })
                Prepare(child.SceneObject, coming);
        }
    }

    private void DrawSurround()
    {
        m_surround.Paint(m_view, m_painter);
        Matrix4x4 pixelToClip = Matrix4x4.CreateScale(new Vector3(new Vector2(2f) / m_view.WindowSize, 1f)) * Matrix4x4.CreateTranslation(-1f, -1f, 0f);
        Draw(new DrawPass(null, new Rect(Vector2.Zero, m_view.WindowSize), null, pixelToClip));
    }

    private void Draw(in DrawPass pass)
    {
        m_painter.List.Finish();
        m_textures.NoteDrawn(m_painter.List);
        Device.Draw(pass, m_painter.List);
        m_painter.List.Clear();
    }
}
