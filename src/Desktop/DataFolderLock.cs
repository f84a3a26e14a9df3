using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.LocalServices;

namespace Tallbrook.Desktop;

/// <summary>Two games with one data folder would overwrite each other's progress.</summary>
internal static class DataFolderLock
{
    /// <summary>Makes the folder and keeps other games and other users out of it, until the result is disposed or the process dies.</summary>
    /// <exception cref="StartException">Another game has the folder, or nothing can be saved in it.</exception>
    public static IDisposable Take(string folder)
    {
        string path = Path.Combine(folder, "lock");
        IDisposable? held = null;
        try
        {
            CreateForOwner(folder);
            held = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            JsonSaveFile.CheckFolder(folder);
            CheckPreferences(folder);
            Directory.CreateDirectory(Path.Combine(folder, LocalCloud.FolderName));
            return held;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            held?.Dispose();
            string reason = held is null && IsHeld(path)
                ? $"The game is already running with the data in {folder}."
                : $"The game can't save in {folder}: {exception.Message}";
            throw new StartException(reason, exception);
        }
    }

    /// <summary>
    /// Others could read the player's name and tokens, and take the lock themselves. A folder that was there before may hold
    /// more than the game.
    /// </summary>
    private static void CreateForOwner(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>Without it, preferences that another program holds or the disk can't give would end the game without a word.</summary>
    private static void CheckPreferences(string folder)
    {
        string path = Path.Combine(folder, Preferences.FileName);
        try
        {
            if (File.Exists(path))
                PatientFile.ReadAllBytes(path);
        }
        catch (UnauthorizedAccessException)
        {
            // The game puts them aside and begins them anew.
        }
    }

    /// <summary>Only a lock keeps a file from being read that may be read.</summary>
    private static bool IsHeld(string path)
    {
        try
        {
            File.OpenHandle(path).Dispose();
            return false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception is IOException && File.Exists(path);
        }
    }
}
