namespace Tallbrook.Board.Model.Providers;

public static class DatabaseUtility
{
    /// <returns>Whole paths; none if there is no such folder.</returns>
    public static List<string> GetAllFiles(string directory, string pattern, bool recursive)
    {
        SearchOption depth = recursive ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
        return Directory.Exists(directory) ? [.. Directory.EnumerateFiles(directory, pattern, depth)] : [];
    }
}
