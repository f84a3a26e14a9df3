using System.Numerics;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Gallery;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Ui;

/// <summary>A page of the gallery that is worked with the pointer and the keys. Whatever it logs as a warning or worse fails the test.</summary>
internal sealed class TestScreen : IDisposable
{
    public TestScreen(string page)
    {
        GalleryPages.Open(Host.Host, "gallery/" + page);
        Settle();
    }

    public HeadlessHost Host { get; } = new();

    public InputState Input => Host.Host.Input;

    /// <summary>Of the active ones, that which was made last.</summary>
    public T Find<T>(string? name = null)
        where T : Component
    {
        List<T> found = [];
        Host.Host.World.FindAll(found);
        return found.Last(component => name is null || component.SceneObject.Name == name);
    }

    public void Settle() => Host.Step(45);

    public void Click(string name) => Click(Find<UiGraphic>(name));

    public void Click(Component part, int times = 1)
    {
        Vector2 pixel = ViewCamera.Main.WorldToPixel(part.Transform.Position);
        for (int i = 0; i < times; i++)
        {
            Input.PressPointer(pixel);
            Input.ReleasePointer(pixel);
        }

        Settle();
    }

    public void Press(params Key[] keys)
    {
        Array.ForEach(keys, Input.PressKey);
        Array.ForEach(keys, Input.ReleaseKey);
        Settle();
    }

    public void Dispose()
    {
        List<LogEntry> errors = Host.TakeErrors(LogLevel.Warning);
        Host.Dispose();
        Assert.Empty(errors);
    }
}
