/*
 * Saves preferences to a file and reads them back through new instances, so that the values
 * checked come from the disk and not from memory. Other tests leave a half-written or damaged file
 * behind and check which values survive. The host supplies the data folder and collects the errors
 * that are logged.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Tests.Platform;

public sealed class PreferencesTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    private string FilePath => Path.Combine(m_host.Platform.DataFolder, "preferences.json");

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Values_stay_once_they_are_saved()
    {
        Preferences preferences = new(FilePath);
        preferences.SetInt("level", -7);
        preferences.SetString("name", "Žofie \"Z\"");
        preferences.Save();
        // This value is set after saving and must not reach the file.
        preferences.SetInt("level", 8);

        Preferences next = new(FilePath);
        Assert.Equal(-7, next.GetInt("level"));
        Assert.Equal("Žofie \"Z\"", next.GetString("name"));
        // The name holds text, so asking for a number gives the default.
        Assert.Equal(3, next.GetInt("name", 3));

        next.SetInt("level", 9);
        next.SaveInBackground();
        // The file may be read only after the background write has finished.
        next.WaitForDisk();
        Assert.Equal(9, new Preferences(FilePath).GetInt("level"));

        next.DeleteAll();
        next.Save();
        Assert.False(new Preferences(FilePath).HasKey("level"));
    }

    [Fact]
    public void A_program_killed_while_it_writes_leaves_the_old_values()
    {
        Preferences preferences = new(FilePath);
        preferences.SetInt("level", 1);
        preferences.Save();
        string saved = File.ReadAllText(FilePath);

        // Whoever opened the file before keeps reading the old content to its end, so no moment shows half a file.
        using StreamReader reader = new(new FileStream(FilePath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        preferences.SetInt("level", 2);
        preferences.Save();
        Assert.Equal(saved, reader.ReadToEnd());

        // This is what a program killed in the middle of a save leaves: a broken new file beside a
        // whole old one. Loading must ignore it, and the next save must get past it.
        File.WriteAllText(FilePath + ".new", "{ \"level\": \"");
        preferences = new(FilePath);
        Assert.Equal(2, preferences.GetInt("level"));
        preferences.SetInt("level", 3);
        preferences.Save();
        Assert.Equal(3, new Preferences(FilePath).GetInt("level"));
    }

    [Fact]
    public void A_damaged_file_is_kept_aside_and_reported()
    {
        File.WriteAllText(FilePath, "{ \"level\": ");

        // A file that cannot be parsed counts as empty, so the default comes back, and its content
        // stays under another name.
        Assert.Equal(5, new Preferences(FilePath).GetInt("level", 5));
        Assert.Contains("start anew", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Equal("{ \"level\": ", File.ReadAllText(FilePath + ".damaged"));
    }
}
