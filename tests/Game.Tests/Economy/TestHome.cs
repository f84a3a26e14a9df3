/*
 * Runs the gallery's home page on a headless host for tests that need a living home screen. The
 * constructor moves the clock and writes the save before it opens the page, because the page has
 * to start with both in place. After that a test drives the game by Wait and Tap, and can hand the
 * text from ReadDisk to a later TestHome.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Gallery;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Economy;

/// <summary>A run of the game that shows the home screen. It can begin with the save that another run left on the disk.</summary>
internal sealed class TestHome : IDisposable
{
    public TestHome(string? save = null, TimeSpan later = default)
    {
        Host.Time.Advance(later);
        if (save is not null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(SavePath)!);
            File.WriteAllText(SavePath, save);
        }

        GalleryPages.Open(Host.Host, "gallery/home");
        Wait(0.3);
    }

    public HeadlessHost Host { get; } = new();

    private string SavePath => Path.Combine(Host.Platform.DataFolder, "saves", "android", "default.json");

    /// <summary>What would be left if the process died now.</summary>
    public string ReadDisk()
    {
        // Saving may still be under way, so the file is read only after the pending write has
        // ended.
        GlobalSave.CurrentFile.WaitForDisk();
        return File.ReadAllText(SavePath);
    }

    public void Wait(double seconds, Action? eachFrame = null)
    {
        // A part of a frame counts as a whole one: 0.25 seconds give 7.5, so 8 frames are run.
        for (int frame = 0; frame < seconds * 30; frame++)
        {
            Host.Step(1, 1 / 30.0);
            eachFrame?.Invoke();
        }
    }

    public void Tap(Component? part = null)
    {
        Vector2 pixel = part is null ? new Vector2(360f, 500f) : ViewCamera.Main.WorldToPixel(part.Transform.Position);
        Host.Host.Input.PressPointer(pixel);
        Host.Host.Input.ReleasePointer(pixel);
        Host.Step(3);
    }

    public List<T> FindAll<T>()
        where T : Component
    {
        List<T> found = [];
        Host.Host.World.FindAll(found);
        return found;
    }

    public void Dispose() => Host.Dispose();
}
