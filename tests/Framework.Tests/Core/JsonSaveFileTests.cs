/*
 * Checks how a save file keeps its values when the disk, another program or the test itself gets
 * in the way. A test puts text on disk with Prepare or a direct write, opens it with Open, and
 * compares the values through ToJson or the raw file through PathOf. Trouble comes from
 * SaveFileDisk subclasses that refuse, cut short or delay single disk operations. xUnit makes a
 * new instance of the class for each test, so each one works in its own host. Disk failures don't
 * reach the caller as exceptions; they are collected by the host, and TakeErrors hands them over
 * and empties the list.
 */
using System.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class JsonSaveFileTests : IDisposable
{
    private const string OldJson = """{"gold":"100","name":"Mia"}""";
    /// <summary>
    /// Holds the keys of the old text in the same order and a new one at the end, so cutting off
    /// the end damages level and leaves gold and name whole. It is 39 characters long and the old
    /// text 27, and both must stay above the 20 bytes that the full disk starts with.
    /// </summary>
    private const string NewJson = """{"gold":"250","name":"Mia","level":"7"}""";

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Values_are_stored_as_one_flat_object_of_texts()
    {
        JsonSaveFile save = Open("plain");
        // Opening a save that has no file yet already makes an empty one.
        Assert.Equal("", File.ReadAllText(PathOf("plain")));
        save.WriteBool("a", true);
        save.WriteString("b\"\n\u001f", "é 🎈 '\u0085\u2028\u007f");
        save.WriteFloat("c", 0.5f);
        save.DeleteKey("c");
        save.SaveToDisk();
        save.WaitForDisk();
        // The raw literal holds the backslashes as text, so the quote, the newline, U+001F, U+0085
        // and U+2028 must be escaped in the file. U+007F is joined on from an ordinary literal
        // because it is written as itself, like the accented letter and the emoji.
        const string Json = """{"a":"1","b\"\n\u001f":"é 🎈 '\u0085\u2028""" + "\u007f\"}";
        // The first save of a new file starts with the UTF-8 byte order mark. Key c is missing
        // because it was deleted before the save.
        Assert.Equal([0xEF, 0xBB, 0xBF, .. Encoding.UTF8.GetBytes(Json)], File.ReadAllBytes(PathOf("plain")));

        JsonSaveFile again = Open("plain");
        again.Flush();
        again.SaveToDisk();
        again.Flush();
        again.SaveToDisk();
        again.WaitForDisk();
        // The file read back and saved by a second instance has no byte order mark any more, while
        // its text is the same. Reading must therefore cope with both forms.
        Assert.Equal(Encoding.UTF8.GetBytes(Json), File.ReadAllBytes(PathOf("plain")));
        Assert.Equal((1, save.ReadString("b\"\n\u001f")), (again.ReadInt("a"), again.ReadString("b\"\n\u001f")));
        Assert.Equal("Failed to read value for key c", Assert.Throws<KeyNotFoundException>(() => again.ReadInt("c")).Message);
        // Types are not stored, so HasInt and HasFloat depend on whether the text can be read as a
        // number: the "1" written for true passes as a float. For a missing key ReadString gives
        // null where ReadInt throws.
        Assert.Equal((true, false, false, null), (again.HasFloat("a"), again.HasInt("b\"\n\u001f"), again.HasInt("c"), again.ReadString("c")));
    }

    /// <summary>
    /// Values that are not texts are turned into the form the save itself would hold: true becomes
    /// "1", 1.5 gets five decimals, and a number too big for a long keeps its digits. Nulls and
    /// arrays are dropped, the content of a nested object moves up to the top, and a later b
    /// replaces the array that had the same key.
    /// </summary>
    [Theory]
    [InlineData("""{"n":5,"t":true,"s":"x","d":1.5,"big":12345678901234567890}""", """{"n":"5","t":"1","s":"x","d":"1.50000","big":"12345678901234567890"}""")]
    [InlineData("""{"a":null,"b":[1,2],"c":{"d":"x"},"b":3}""", """{"b":"3","d":"x"}""")]
    public void Edited_files_are_read_too(string edited, string expected)
    {
        // No save has been opened yet that could have made the folder, and WriteAllText makes
        // none.
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf("edited"))!);
        File.WriteAllText(PathOf("edited"), edited);
        Assert.Equal(expected, ToJson(Open("edited")));
    }

    [Fact]
    public void A_program_that_dies_while_it_saves_leaves_the_old_values_or_the_new()
    {
        HashSet<string> found = [];
        DyingDisk disk;
        // The disk gets one step more in each round, so the saving is cut off at each possible
        // point in turn. The loop ends with the first round in which the disk survives the whole
        // save.
        int steps = 0;
        do
        {
            Prepare("dying");
            disk = new DyingDisk(steps++);
            SaveNewValues("dying", disk).WaitForDisk();
            // Opens with an ordinary disk, as the next start of the program would, and so has to
            // clear up whatever the dead one left behind.
            found.Add(ToJson(Open("dying")));
        }
        while (disk.IsDead);
        // A third entry in the set would mean that some point of death gives a mixture, an empty
        // save or a half-written one.
        Assert.Equal([OldJson, NewJson], found);
        Assert.NotEmpty(m_host.TakeErrors());
    }

    [Fact]
    public void A_full_disk_keeps_the_old_values_and_takes_the_new_once_there_is_room()
    {
        Prepare("full");
        FullDisk disk = new() { Room = 20 };
        JsonSaveFile save = SaveNewValues("full", disk);
        // The failure is known as soon as SaveToDisk returns, without waiting for the disk. The
        // values stay dirty, which lets the second SaveToDisk below write them although nothing
        // has changed in between.
        Assert.Equal((true, true), (save.IsDirty, save.IsFailing));
        // The backup is written first, and neither text fits into 20 bytes, so the save stops
        // there and the file itself is not touched.
        Assert.Equal("Failed to backup file full", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Equal(OldJson, ToJson(Open("full")));

        disk.Room = int.MaxValue;
        save.SaveToDisk();
        save.WaitForDisk();
        Assert.False(save.IsFailing);
        save.Close();
        Assert.Equal(NewJson, ToJson(Open("full")));
    }

    [Fact]
    public void A_folder_that_is_deleted_while_the_game_runs_is_made_again()
    {
        JsonSaveFile save = Open("deleted");
        // Takes away the whole data folder, not only the file, so the save has to make the folders
        // above its file again as well.
        Directory.Delete(m_host.Platform.DataFolder, recursive: true);
        save.WriteInt("gold", 3);
        save.SaveToDisk();
        save.WaitForDisk();
        Assert.Equal("""{"gold":"3"}""", File.ReadAllText(PathOf("deleted")));
    }

    [Fact]
    public void A_folder_whose_saves_are_in_use_or_that_takes_none_is_refused()
    {
        JsonSaveFile.CheckFolder(m_host.Platform.DataFolder);
        // FileShare.None keeps the file from being opened a second time, as a second running game
        // would. The folder must be there by now, since File.Open makes none.
        using (File.Open(PathOf("used"), FileMode.CreateNew, FileAccess.Write, FileShare.None))
            Assert.ThrowsAny<IOException>(() => JsonSaveFile.CheckFolder(m_host.Platform.DataFolder));
        string folder = Path.Combine(m_host.Platform.DataFolder, "saves");
        Directory.Delete(folder, recursive: true);
        // A plain file now has the name of the folder, so no folder can be made in its place.
        File.WriteAllText(folder, "");
        Assert.ThrowsAny<IOException>(() => JsonSaveFile.CheckFolder(m_host.Platform.DataFolder));
    }

    [Fact]
    public void A_damaged_file_gives_what_it_still_holds_and_is_kept_aside()
    {
        Prepare("damaged");
        // Cuts the 39 characters to 29, which leaves gold and name whole and ends in the middle of
        // the key level. That is why two values can be read.
        File.WriteAllText(PathOf("damaged"), NewJson[..^10]);
        JsonSaveFile save = Open("damaged");
        Assert.Equal("""{"gold":"250","name":"Mia"}""", ToJson(save));
        Assert.Contains("is damaged. 2 values could be read", Assert.Single(m_host.TakeErrors()).Message);
        Assert.Equal(NewJson[..^10], File.ReadAllText(PathOf("damaged") + ".damaged"));
        // Nothing was written since opening, yet the save has to replace the damaged text, or the
        // next opening would report the damage again.
        save.SaveToDisk();
        save.Close();
        Assert.Equal("""{"gold":"250","name":"Mia"}""", ToJson(Open("damaged")));
        Assert.Empty(m_host.TakeErrors());
    }

    /// <summary>
    /// None of these leaves a value to rescue: the file is empty, does not begin as an object, or
    /// breaks off inside its first value. Only then is the old text expected, where the test above
    /// keeps what can still be read.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("z\"gold\":\"250\"}")]
    [InlineData("{\"gold\":\"2")]
    public void A_damaged_file_gives_way_to_the_one_before_it(string damaged)
    {
        Prepare("twice");
        // Waits until the save is complete, because the file it replaced is what must be found
        // after the damage.
        SaveNewValues("twice", new SaveFileDisk()).WaitForDisk();
        File.WriteAllText(PathOf("twice"), damaged);
        Assert.Equal(OldJson, ToJson(Open("twice")));
        Assert.Contains("The one before it is used", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_save_can_be_closed_and_opened_again_while_the_disk_is_busy()
    {
        Prepare("busy");
        using ManualResetEventSlim done = new();
        // The disk blocks in Flush until done is set, so SaveToDisk must return before the flush
        // is over. If it flushed on the calling thread, the wait would run out after 20 seconds.
        JsonSaveFile first = SaveNewValues("busy", new BusyDisk(done));
        first.Close();
        // The flush is still waiting here, but the new values must already be found.
        string found = ToJson(Open("busy"));
        done.Set();
        first.WaitForDisk();
        Assert.Equal((NewJson, NewJson), (found, ToJson(Open("busy"))));
        Assert.Empty(m_host.TakeErrors());
    }

    [Fact]
    public void A_backup_is_restored_if_it_is_whole()
    {
        Prepare("backup");
        // Without its closing brace the backup counts as incomplete, so the save file wins. The
        // whole backup written below wins over the save file instead, takes its place and is gone
        // afterwards.
        File.WriteAllText(PathOf("backup_bak"), OldJson[..^1]);
        Assert.Equal(OldJson, ToJson(Open("backup")));
        File.WriteAllText(PathOf("backup_bak"), NewJson);
        Assert.Equal(NewJson, ToJson(Open("backup")));
        Assert.Equal(NewJson, File.ReadAllText(PathOf("backup")));
        Assert.False(File.Exists(PathOf("backup_bak")));
        Assert.Equal(
            [$"Backup save file {PathOf("backup_bak")} is incomplete. Keeping the save file.",
             $"Backup save file {PathOf("backup_bak")} exists, previous session was interrupted. Restoring backup."],
            m_host.TakeErrors().Select(e => e.Message));
    }

    [Fact]
    public void A_backup_that_cannot_be_read_counts_as_damaged()
    {
        Prepare("locked");
        File.WriteAllText(PathOf("locked_bak"), NewJson);
        // The lock lasts for the whole opening, so trying again can't help and the save file has
        // to be used.
        using (File.Open(PathOf("locked_bak"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(OldJson, ToJson(Open("locked")));
        Assert.Equal(2, m_host.TakeErrors().Count());
    }

    [Fact]
    public async Task A_save_that_another_program_holds_for_a_moment_is_read()
    {
        Prepare("held");
        FileStream other = File.Open(PathOf("held"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // The continuation runs on the thread pool because Open blocks the test's own thread while
        // it waits for the file. It takes no token itself, so the stream is closed even if the
        // delay is cancelled.
        Task release = Task.Delay(20, TestContext.Current.CancellationToken).ContinueWith(_ => other.Dispose(), TaskScheduler.Default);
        Assert.Equal(OldJson, ToJson(Open("held")));
        await release;
    }

    [Fact]
    public void What_is_saved_together_reaches_the_disk_in_one_write()
    {
        List<string> writes = [];
        // Saving is raised once for each write, so the length of the list is the number of writes
        // and its entries show what they held.
        GlobalSave.CurrentFile.Saving += () => writes.Add(ToJson(GlobalSave.CurrentFile));
        GlobalSave.SaveTogether(static () =>
        {
            GlobalSave.WriteInt("level", 8);
            GlobalSave.SaveToDisk();
            GlobalSave.WriteInt("gold", 50);
            GlobalSave.SaveInBackground();
            // Written after both requests to save and still part of the one write, so the requests
            // are put off until the action has ended.
            GlobalSave.WriteInt("points", 3);
        });
        Assert.Equal(["""{"level":"8","gold":"50","points":"3"}"""], writes);
    }

    [Fact]
    public void A_closed_save_leaves_its_file_alone()
    {
        Prepare("closed");
        JsonSaveFile save = Open("closed");
        save.Open(read: true);
        // Clears the values in memory only. Close must not write them, which the old text found at
        // the end proves.
        save.Clear();
        save.Close();
        save.Close();
        // Writing to a closed save reports nothing by itself; the attempt to save it does.
        save.WriteInt("gold", 1);
        save.SaveToDisk();
        Assert.Equal(
            ["Failed to open save file, file is already open", "Failed to close save file, file is not open", "Failed to save file closed"],
            m_host.TakeErrors().Select(e => e.Message));
        Assert.Equal(OldJson, ToJson(Open("closed")));
    }

    [Fact]
    public void A_save_in_the_background_lets_its_caller_go_and_overtakes_no_later_one()
    {
        using ManualResetEventSlim done = new();
        JsonSaveFile save = Open("slow", new SlowDisk(done));
        save.WriteInt("gold", 1);
        save.SaveInBackground();
        // The background save is stuck in Replace, so the file is still as Open made it.
        Assert.Equal("", File.ReadAllText(PathOf("slow")));
        save.WriteInt("gold", 2);
        // Must come before SaveToDisk, whose own Replace waits for the same event.
        done.Set();
        save.SaveToDisk();
        save.WaitForDisk();
        Assert.Equal("""{"gold":"2"}""", File.ReadAllText(PathOf("slow")));
    }

    [Fact]
    public void Nothing_is_lost_if_a_scanner_holds_the_backup_as_the_game_ends_and_as_it_starts_again()
    {
        Prepare("scanned");
        SaveNewValues("scanned", new ScannedDisk()).WaitForDisk();
        // File.Open would throw if the backup were missing, so this also proves that it was left
        // on disk. While it is locked the old save file has to do.
        using (File.Open(PathOf("scanned_bak"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(OldJson, ToJson(Open("scanned")));
        m_host.TakeErrors();
    }

    /// <summary>
    /// Opens the file and reads it at once. Without a disk of its own a save gets one that works
    /// normally.
    /// </summary>
    private static JsonSaveFile Open(string name, SaveFileDisk? disk = null)
    {
        JsonSaveFile save = new(name, disk ?? new SaveFileDisk());
        save.Open(read: true);
        return save;
    }

    /// <summary>
    /// Returns after SaveToDisk without waiting for the disk. Callers that need the complete save
    /// on disk must call WaitForDisk.
    /// </summary>
    private static JsonSaveFile SaveNewValues(string name, SaveFileDisk disk)
    {
        JsonSaveFile save = Open(name, disk);
        save.WriteInt("gold", 250);
        save.WriteInt("level", 7);
        save.SaveToDisk();
        return save;
    }

    /// <summary>
    /// Escapes nothing, so it only suits keys and values without quotes or control characters. The
    /// pairs come in the order of the map.
    /// </summary>
    private static string ToJson(JsonSaveFile save) =>
        "{" + string.Join(',', save.StringMap.Select(pair => $"\"{pair.Key}\":\"{pair.Value}\"")) + "}";

    private void Prepare(string name)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        File.WriteAllText(PathOf(name), OldJson);
    }

    private string PathOf(string name) => Path.Combine(m_host.Platform.DataFolder, "saves", "android", name + ".json");

    /// <summary>Ends its work in the middle: each byte and each other change is a step.</summary>
    private sealed class DyingDisk(int steps) : SaveFileDisk
    {
        private int m_steps = steps;

        /// <summary>
        /// Zero steps left is still alive, so a budget that is used up exactly lets the current
        /// operation finish and stops the next one.
        /// </summary>
        public bool IsDead => m_steps < 0;

        public override void Replace(string path, ReadOnlySpan<byte> content)
        {
            // Leaves the torn file that a real death would leave. With 5 steps and 40 bytes, 5
            // bytes are written, then Take brings the count to -35 and throws before the real
            // Replace.
            File.WriteAllBytes(path + ".new", content[..Math.Clamp(m_steps, 0, content.Length)]);
            Take(content.Length);
            base.Replace(path, content);
        }

        public override void Flush(string path) => Take(1);

        public override void Move(string path, string newPath)
        {
            Take(1);
            base.Move(path, newPath);
        }

        private void Take(int steps)
        {
            // Once the count is below zero it stays there, so each later operation fails too.
            if (m_steps >= 0)
                m_steps -= steps;
            if (IsDead)
                throw new IOException("The program is dead.");
        }
    }

    /// <summary>Lets nobody move the new backup for a moment.</summary>
    private sealed class ScannedDisk : SaveFileDisk
    {
        public override void Move(string path, string newPath)
        {
            // Compares the path moved from: a backup can be written but not moved into the place
            // of the save file.
            if (path.EndsWith("_bak.json", StringComparison.Ordinal))
                throw new IOException("It is in use by another program.");
            base.Move(path, newPath);
        }
    }

    private sealed class BusyDisk(ManualResetEventSlim done) : SaveFileDisk
    {
        public override void Flush(string path) => Assert.True(done.Wait(TimeSpan.FromSeconds(20)));
    }

    private sealed class SlowDisk(ManualResetEventSlim done) : SaveFileDisk
    {
        public override void Replace(string path, ReadOnlySpan<byte> content)
        {
            Assert.True(done.Wait(TimeSpan.FromSeconds(20)));
            base.Replace(path, content);
        }
    }

    private sealed class FullDisk : SaveFileDisk
    {
        /// <summary>
        /// The largest content, in bytes, that one Replace takes. It is not used up by writing, and
        /// a test can raise it between two saves.
        /// </summary>
        public int Room { get; set; }

        public override void Replace(string path, ReadOnlySpan<byte> content)
        {
            if (content.Length > Room)
                throw new IOException("No space left.");
            base.Replace(path, content);
        }
    }
}
