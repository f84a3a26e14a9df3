using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Tallbrook.ContentBuilder;

/// <summary>Runs the jobs whose inputs changed and keeps the output folder free of what no job makes any more.</summary>
internal sealed class Bakery(string outputFolder)
{
    private const int TryAgainMs = 50;

    /// <summary>Two minutes; a whole bake takes seconds.</summary>
    private const int MostTries = 120_000 / TryAgainMs;

    private readonly string m_recordsPath = outputFolder + ".baked";
    private readonly ConcurrentDictionary<string, byte[]> m_hashes = [];

    /// <summary>Returns the names of the jobs that had to run.</summary>
    /// <exception cref="AggregateException">Content is at fault. Everything else is baked all the same.</exception>
    public IReadOnlyList<string> Run(IReadOnlyList<BakeJob> jobs)
    {
        Directory.CreateDirectory(outputFolder);
        using FileStream otherBuildsWait = WaitForLock();
        Dictionary<string, BakeRecord> old = ReadRecords();
        // If this bake is cut off, nobody knows which of its files are new.
        File.Delete(m_recordsPath);
        var records = new BakeRecord?[jobs.Count];
        List<Exception> faults = [];
        List<string> baked = [];
        Parallel.For(0, jobs.Count, i =>
        {
            try
            {
                (records[i], bool isBaked) = Run(jobs[i], old.GetValueOrDefault(jobs[i].Name));
                if (isBaked)
                {
                    lock (baked)
                        baked.Add(jobs[i].Name);
                }
            }
            catch (Exception exception)
            {
                lock (faults)
                    faults.Add(exception);
            }
        });
        BakeRecord[] done = [.. records.OfType<BakeRecord>()];
        IGrouping<string, BakeRecord>[] clashes = [.. FindClashes(done)];
        faults.AddRange(clashes.Select(clash => new ContentException(clash.First().Name, $"{clash.Last().Name} makes {clash.Key} too.")));
        // Either may have written last, so both run again.
        WriteRecords(done.Except(clashes.SelectMany(clash => clash)));
        if (faults.Count > 0)
            throw new AggregateException(faults).Flatten();
        DeleteAllBut(done.SelectMany(r => r.Files));
        baked.Sort(StringComparer.Ordinal);
        return baked;
    }

    private (BakeRecord Record, bool IsBaked) Run(BakeJob job, BakeRecord? old)
    {
        string key = KeyOf(job);
        if (old?.Key == key && old.Files.All(Exists))
            return (old, false);
        BakeOutput output = new(outputFolder);
        job.Bake(output);
        return (new BakeRecord(job.Name, key, [.. output.Files]), true);
    }

    private static IEnumerable<IGrouping<string, BakeRecord>> FindClashes(BakeRecord[] records) =>
        from record in records
        from file in record.Files
        group record by file into makers
        where makers.Count() > 1
        select makers;

    private string KeyOf(BakeJob job)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string input in job.Inputs)
        {
            // Another clone may take over what this one has baked.
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(outputFolder, input)));
            hash.AppendData(m_hashes.GetOrAdd(input, static file => SHA256.HashData(File.ReadAllBytes(file))));
        }

        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Projects that are built at the same moment may ask for the same content.</summary>
    private FileStream WaitForLock()
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return new FileStream(m_recordsPath + ".lock", FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (tries < MostTries)
            {
                Thread.Sleep(TryAgainMs);
            }
        }
    }

    private bool Exists(string file) => File.Exists(Path.Combine(outputFolder, file));

    private Dictionary<string, BakeRecord> ReadRecords() => File.Exists(m_recordsPath)
        ? File.ReadLines(m_recordsPath).Select(BakeRecord.Parse).ToDictionary(r => r.Name)
        : [];

    private void WriteRecords(IEnumerable<BakeRecord> records)
    {
        string unfinished = m_recordsPath + ".new";
        File.WriteAllLines(unfinished, records.Select(r => r.ToString()));
        File.Move(unfinished, m_recordsPath, overwrite: true);
    }

    private void DeleteAllBut(IEnumerable<string> files)
    {
        HashSet<string> wanted = [.. files.Select(f => Path.GetFullPath(Path.Combine(outputFolder, f)))];
        foreach (string path in Directory.EnumerateFiles(Path.GetFullPath(outputFolder), "*", SearchOption.AllDirectories))
        {
            if (!wanted.Contains(path))
                File.Delete(path);
        }
    }
}
