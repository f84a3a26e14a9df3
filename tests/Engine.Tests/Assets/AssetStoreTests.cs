/*
 * Exercises the asset store on real files in a temporary folder: direct lookups, late loads with
 * counted releases, and failures. The constructor writes small note files and registers a loader
 * for them with the store of a headless host. Late loads end only when a frame is stepped, so
 * tests go through LoadNow or step by hand. The test runner builds a new instance for each test,
 * so no folder or store is carried over.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Assets;

public sealed class AssetStoreTests : IDisposable
{
    private readonly HeadlessHost m_game = new();
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-assets-");
    private readonly AssetStore m_store;

    public AssetStoreTests()
    {
        m_store = m_game.Host.Assets;
        // "townhall" begins like the folder "town" but lies outside it, which shows whether a
        // folder search compares whole path segments.
        foreach (string name in (string[])["b", "town/z", "town/quay/a", "townhall"])
        {
            string path = Path.Combine(m_folder.FullName, name + ".note");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, name);
        }

        // The loader passes the path below the folder without its extension as the name.
        // "townhall" throws on purpose, so a test that touches it sees a read failure.
        m_store.Register<Note>(new FileLoader(m_folder.FullName, ".note", (name, path) =>
            name == "townhall" ? throw new FormatException("bad ink") : new Note { Name = name, Text = File.ReadAllText(path) }));
    }

    public void Dispose()
    {
        m_game.Dispose();
        m_folder.Delete(recursive: true);
    }

    [Fact]
    public void An_asset_exists_once_and_is_found_by_type_and_path()
    {
        Note note = m_store.Get<Note>("town/z");

        Assert.Equal("town/z", note.Text);
        Assert.Same(note, m_store.Get<Note>("town/z"));
        // The search goes down into subfolders and returns sorted names, not the order of writing.
        // Had it matched "townhall" by its prefix, the loader would have thrown.
        Assert.Equal(["town/quay/a", "town/z"], m_store.GetAll<Note>("town").Select(n => n.Name));
        // The asset at this path is a plain Note, so asking for the derived class finds nothing.
        Assert.False(m_store.TryGet("town/z", out RedNote? _));
        Assert.Empty(m_store.GetAll<RedNote>("town"));
    }

    [Fact]
    public void Errors_name_type_and_asset()
    {
        m_store.Add(new Template("door", _ => { }));

        Assert.Equal("There is no asset \"town/y\" of type Note.", Assert.Throws<AssetException>(() => m_store.Get<Note>("town/y")).Message);
        Assert.Equal("There is no asset \"gate\" of type Template.", Assert.Throws<AssetException>(() => m_store.Get<Template>("gate")).Message);
        Assert.Equal("The asset \"townhall\" of type Note can't be read: bad ink", Assert.Throws<AssetException>(() => m_store.Get<Note>("townhall")).Message);
        // Type and name together are the key, so a second template "door" is refused.
        Assert.Throws<AssetException>(() => m_store.Add(new Template("door", _ => { })));
    }

    [Fact]
    public void A_late_load_ends_in_the_next_frame_and_is_forgotten_after_its_last_release()
    {
        AssetRequest<Note> first = m_store.LoadLater<Note>("b");
        AssetRequest<Note> second = m_store.LoadLater<Note>("b");
        Note? completed = null;
        first.Completed += r => completed = r.Result;
        Assert.False(first.IsDone);

        m_game.Step();
        Assert.True(first.IsDone);
        Assert.NotNull(completed);
        // Both requests for "b" share one load and therefore one object.
        Assert.Same(completed, second.Result);

        first.Release();
        // A repeated release of the same request must not count twice. If it did, the hold of the
        // second request would be used up and the third would get a new object.
        first.Release();
        AssetRequest<Note> third = LoadNow("b");
        Assert.Same(completed, third.Result);

        second.Release();
        third.Release();
        // All three requests are released by now, so the store has let go of the note and reads
        // the file anew.
        Assert.NotSame(completed, LoadNow("b").Result);
    }

    [Fact]
    public void A_failed_late_load_ends_without_result_and_is_logged()
    {
        // A missing file does not throw here; the failure is kept in the request and logged in the
        // step.
        AssetRequest<Note> request = m_store.LoadLater<Note>("nowhere");
        m_game.Step();

        Assert.True(request.IsDone);
        Assert.Null(request.Result);
        LogEntry error = Assert.Single(m_game.TakeErrors());
        Assert.Same(request.Failure, error.Exception);
    }

    [Fact]
    public void A_sound_that_could_not_be_read_once_is_read_again()
    {
        string path = Path.Combine(m_folder.CreateSubdirectory("sounds").FullName, "pop.wav");
        // An empty file has no WAV header, so the first load fails and Load returns null.
        File.WriteAllText(path, "");
        AssetStore store = new(m_folder.FullName) { HasPictures = true };
        store.Register<AudioClip>(new AudioClipLoader(store));
        Assert.Null(Load());
        m_game.TakeErrors();

        // The using statement covers only the write, so the file is closed before the next load
        // opens it. The path stays the same, which shows that the earlier failure is not
        // remembered.
        using (FileStream file = File.Create(path))
            WavFile.Write(file, new AudioClip("pop", new short[] { 1, 2 }, channels: 1, sampleRate: 100));
        Assert.Equal("pop", Load()?.Name);

        AudioClip? Load()
        {
            AssetRequest<AudioClip> request = store.LoadLater<AudioClip>("pop");
            // This store is not the host's, so the test drives it: first it waits for the reading,
            // then Step completes the request. Result is read only after both.
            store.WaitForLoads();
            store.Step();
            return request.Result;
        }
    }

    private AssetRequest<Note> LoadNow(string name)
    {
        AssetRequest<Note> request = m_store.LoadLater<Note>(name);
        m_game.Step();
        return request;
    }

    private class Note : EngineObject
    {
        public string Text { get; init; } = "";
    }

    private sealed class RedNote : Note;
}
