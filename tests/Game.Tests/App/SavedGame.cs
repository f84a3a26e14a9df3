using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.App;

/// <summary>The files of a data folder at one moment, by their paths in it. The game can be started from them any number of times.</summary>
internal sealed record SavedGame(Dictionary<string, byte[]> Files, DateTimeOffset Date)
{
    public static readonly string MainFile = Path.Combine("saves", "android", "default.json");

    /// <summary>Of a player who has never started the game.</summary>
    public static SavedGame None => new([], new Machine().Date);

    /// <summary>What the running game would leave if its process died now.</summary>
    public static SavedGame Take()
    {
        GlobalSave.CurrentFile.WaitForDisk();
        return Read(EngineHost.Current.Platform.DataFolder, EngineHost.Current.Platform.Time.GetUtcNow(), MainFile, Preferences.FileName);
    }

    /// <param name="paths">All files if none is named.</param>
    public static SavedGame Read(string folder, DateTimeOffset date, params string[] paths) => new(
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(path => Path.GetRelativePath(folder, path))
            .Where(path => paths.Length == 0 || paths.Contains(path)).ToDictionary(static path => path, path => File.ReadAllBytes(Path.Combine(folder, path))),
        date);

    /// <summary>Starts the game from the files.</summary>
    /// <returns>The files after the game has been closed again.</returns>
    public SavedGame Play(Action<PlayerLife> play, Action? started = null, CloudState? cloud = null)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tallbrook-");
        try
        {
            foreach ((string name, byte[] content) in Files)
            {
                string path = Path.Combine(folder.FullName, name);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllBytes(path, content);
            }

            DateTimeOffset end;
            using (PlayerLife life = new(seed: 1, Temper.Thrifty, new Machine { DataFolder = folder.FullName, Date = Date, Cloud = cloud, FrameSeconds = 1 / 15.0 }, started))
            {
                play(life);
                end = life.Player.Host.Platform.Time.GetUtcNow();
            }

            return Read(folder.FullName, end);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
