/*
 * Reads all progress records and all user names from their cloud tables, joins them by Id and
 * writes the result as indented JSON into the persistent data folder. DumpFb runs the whole path
 * and uses Convert to turn the documents of each table into typed records. The component itself
 * only holds a list of asset references and takes no part in the dump.
 */
using System.Globalization;
using System.Text.Json;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.App.Admin;

/// <summary>Copies the players' progress from the cloud into a file, for a developer to look at.</summary>
public sealed class DummyReference : Component
{
    public const string FileName = "progression.json";

    private const int DocumentsPerFrame = 100;

    private static readonly JsonSerializerOptions s_indented = new() { WriteIndented = true };

    /// <summary>Assets that nothing else names, kept with the scene.</summary>
    [Designer]
    public List<DataAsset> DummyRefs { get; set; } = [];

    public static async Promise DumpFb()
    {
        IReadOnlyList<DocumentSnapshot>? progressDocuments = await new UserLevelProgressionTableController().GetAll().ToPromise();
        IReadOnlyList<DocumentSnapshot>? nameDocuments = await new UserNamesTableController().GetAll().ToPromise();
        List<UserLevelProgressionData> progress = await Convert<UserLevelProgressionData>(progressDocuments);
        List<UserNameData> names = await Convert<UserNameData>(nameDocuments);

        List<MyStructD> entries = [];
        foreach (UserLevelProgressionData record in progress.Take(names.Count))
        {
            // A record needs a name with the same Id and a time after the epoch; a missing or
            // unreadable time fails TryParse and drops the record. AdjustToUniversal turns a time
            // with an offset into UTC, to match UnixEpoch.
            if (names.Find(name => name.Id == record.Id) is { } user
                && DateTime.TryParse(record.LastSuccess, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out DateTime time)
                && time > DateTime.UnixEpoch)
            {
                // Ticks are 100 nanoseconds long, so a time one second after the epoch is written
                // as 10,000,000.
                entries.Add(new MyStructD(record.Id, user.UserName, (time - DateTime.UnixEpoch).Ticks, record.Level, record.Progression));
            }
        }

        EngineLog.Error($"Count: {entries.Count}");
        File.WriteAllText(Path.Combine(ApplicationUtility.PersistentDataPath, FileName), JsonSerializer.Serialize(entries, s_indented));
    }

    private static async Promise<List<T>> Convert<T>(IReadOnlyList<DocumentSnapshot>? documents)
    {
        List<T> records = [];
        // Null counts as no documents. 250 documents make batches of 100, 100 and 50, with a
        // frame's wait after each, so that a large table doesn't stall one frame.
        foreach (DocumentSnapshot[] batch in (documents ?? []).Chunk(DocumentsPerFrame))
        {
            // OfType also drops documents that convert to null.
            records.AddRange(batch.Select(static document => document.ConvertTo<T>()).OfType<T>());
            await Promise.WaitFrames(1);
        }

        return records;
    }

    /// <param name="LastSuccess">In ticks since 1970.</param>
    private readonly record struct MyStructD(string? Id, string? UserName, long LastSuccess, int Level, int Progression);
}
