using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

/// <summary>A camera with a canvas in front of it, in a view of 720 x 1280 pixels; 1125 units are 720 pixels.</summary>
internal sealed class UiScene : IDisposable
{
    public UiScene()
    {
        Camera = new SceneObject("camera").AddComponent<Camera>();
        Camera.Transform.Position = new Vector3(3f, 4f, -10f);
        Canvas = AddCanvas("canvas");
        Host.Step();
    }

    public HeadlessHost Host { get; } = new();

    public Camera Camera { get; }

    public Canvas Canvas { get; }

    public Canvas AddCanvas(string name, int order = 0)
    {
        Canvas canvas = new SceneObject(name, isRect: true).AddComponent<Canvas>();
        canvas.Camera = Camera;
        canvas.SortingOrder = order;
        return canvas;
    }

    /// <summary>A child around a point given in canvas units from the middle of its parent.</summary>
    public static T Add<T>(Component parent, string name, Vector2 place, Vector2 size)
        where T : Component, new()
    {
        SceneObject child = new(name, parent.Transform, isRect: true);
        child.RectTransform.AnchoredPosition = place;
        child.RectTransform.SizeDelta = size;
        return child.AddComponent<T>();
    }

    public Vector2 PixelOf(Component component) => Camera.WorldToPixel(component.Transform.Position);

    /// <summary>Presses and releases between two frames, then runs the frames that show it.</summary>
    public void Click(Vector2 press, Vector2? release = null)
    {
        Host.Host.Input.PressPointer(press);
        Host.Host.Input.ReleasePointer(release ?? press);
        Host.Step(2);
    }

    public string? Hit(Component component) => Host.Host.Ui.Find(PixelOf(component))?.Name;

    public void Dispose() => Host.Dispose();
}
