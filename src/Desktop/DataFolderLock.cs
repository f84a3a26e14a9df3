namespace Tallbrook.Desktop;

/// <summary>Two games with one data folder would overwrite each other's progress.</summary>
internal static class DataFolderLock
{
    /// <summary>Makes the folder and keeps other games out of it, until the result is disposed or the process dies.</summary>
    /// <exception cref="StartException">Another game has the folder, or nothing can be saved in it.</exception>
    public static IDisposable Take(string folder)
    {
        string path = Path.Combine(folder, "lock");
        try
        {
            Directory.CreateDirectory(folder);
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new StartException(
                IsHeld(path) ? $"The game is already running with the data in {folder}." : $"The game can't save in {folder}: {exception.Message}", exception);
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
