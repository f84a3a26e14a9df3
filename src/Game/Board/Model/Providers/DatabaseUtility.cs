namespace Tallbrook.Board.Model.Providers;

public static class DatabaseUtility
{
    /// <returns>Whole paths; none if there is no such folder.</returns>
    public static List<string> GetAllFiles(string directory, string pattern, bool recursive) =>
        Directory.Exists(directory) ? [.. Directory.EnumerateFiles(directory, pattern, recursive ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly)] : [];
}
