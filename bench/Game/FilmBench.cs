/*
 * Plays a named moment in a window's graphics context and saves chosen frames as sheets of
 * pictures. The shutter decides which frames are drawn: the Stepped handler reads the frame just
 * made if it was open, and then sets it for the next one.
 */
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Platform;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Films a moment of the game frame by frame, on a clock that waits for each picture.</summary>
internal static class FilmBench
{
    private const double FramesPerSecond = 60;

    /// <param name="name">Of <see cref="Moment.All"/>.</param>
    /// <param name="level">Another one than the moment's own.</param>
    /// <param name="intervalMs">Another one than the moment's own.</param>
    public static void Run(string folder, string name, int? level = null, int? intervalMs = null)
    {
        Moment moment = Moment.All[name];
        int pastLevel = level ?? moment.Level;
        using SdlWindow window = new("Tallbrook film", (720, 1280));
        (int width, int height) = window.PixelSize;
        using GlDevice device = new(window.GetProcAddress);
        using GamePlayer player = new(seed: 1, pastLevel > 1 ? () => GamePlayer.GivePast(pastLevel) : null, LifeBench.Machine with
        {
            FrameSeconds = 1 / FramesPerSecond,
            WindowSize = (width, height),
            CreateDevice = () => new Shutter(device),
        });
        if (pastLevel > 1)
            player.WaitForHome();
        moment.Approach(player);

        FilmStrip strip = new(Path.Combine(Directory.CreateDirectory(folder).FullName, name), width, height);
        Shutter shutter = (Shutter)player.Host.Display.Device;
        // An interval of 100 ms gives 6 frames. At least 1 is needed, since the handler divides by
        // it.
        int framesBetween = Math.Max((int)Math.Round((intervalMs / 1000.0 ?? moment.Interval) * FramesPerSecond), 1);
        int frame = 0;
        Patience patience = new(static _ => { });
        // Opened after the approach, so the film begins with the first frame of the moment itself,
        // at 0.00.
        shutter.IsOpen = true;
        player.Stepped += _ =>
        {
            patience.Watch();
            if (shutter.IsOpen)
                strip.Add(shutter.Read(null), frame / FramesPerSecond, isMarked: patience.IsTried);
            // With 6 frames between, frames 0, 6 and 12 are taken, and marked 0.00, 0.10 and 0.20.
            shutter.IsOpen = ++frame % framesBetween == 0;
        };
        moment.Play(player);
        strip.Finish();
    }
}
