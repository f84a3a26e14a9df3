using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Platform;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Follows a curious player through his life, and saves a picture of each screen when he first sees it.</summary>
internal sealed class TourBench(PlayerLife life, string folder, int width, int height)
{
    private const int LevelsBetweenHomePictures = 20;
    private const int LevelsBetweenBoardPictures = 7;
    private const int ShotsOfScreen = 6;
    private const double SecondsBetweenShots = 0.3;

    private int m_nextBoardLevel = LevelsBetweenBoardPictures;

    /// <returns>Whether the life had no fault.</returns>
    public static bool Run(string folder, int width, int height)
    {
        using SdlWindow window = new("Tallbrook tour", (width, height));
        (width, height) = window.PixelSize;
        using GlDevice device = new(window.GetProcAddress);
        using PlayerLife life = new(seed: 1, Temper.Curious, LifeBench.Machine with
        {
            WindowSize = (width, height),
            CreateDevice = () => new Shutter(device),
        });
        new TourBench(life, Directory.CreateDirectory(folder).FullName, width, height).Walk();
        return LifeBench.Report(life);
    }

    private void Walk()
    {
        life.Screens.Discovered += Portray;
        life.Player.Stepped += _ => WatchBoard();
        for (int level = LevelsBetweenHomePictures; level < PlayerLife.LastLevel + LevelsBetweenHomePictures; level += LevelsBetweenHomePictures)
        {
            life.LiveThrough(level - 1);
            Save($"Home at level {level:000}", Shoot());
        }
    }

    /// <summary>Waits until the screen has come in. One that leaves by itself is shown in the middle of its time.</summary>
    private void Portray(string screen)
    {
        List<byte[]> shots = [];
        for (; shots.Count < ShotsOfScreen && (shots.Count == 0 || Screen.Shown.Contains(screen)); life.Player.Wait(SecondsBetweenShots))
            shots.Add(Shoot());
        Save(screen, Screen.Shown.Contains(screen) ? shots[^1] : shots[shots.Count / 2]);
    }

    /// <summary>After the first move, cards and boosters are out of the way and the obstacles still stand.</summary>
    private void WatchBoard()
    {
        int level = life.Figures.Level;
        if (level < m_nextBoardLevel || !life.Player.IsInLevel || GameSession.Current!.MoveCounter!.MovesUsed != 1)
            return;
        m_nextBoardLevel = level + LevelsBetweenBoardPictures;
        Save($"Level {level:000}", Shoot());
    }

    private byte[] Shoot()
    {
        Shutter shutter = (Shutter)life.Player.Host.Display.Device;
        shutter.IsOpen = true;
        life.Player.Step();
        shutter.IsOpen = false;
        return shutter.Read(null);
    }

    private void Save(string name, byte[] pixels) => PngFile.Write(Path.Combine(folder, name + ".png"), width, height, pixels);
}
