/*
 * Finds one job for each sequence text in the "levels" folder; when the job runs, Bake compiles
 * the levels that the sequence lists and writes a manifest and one document per level. Faults are
 * gathered over the whole sequence, and nothing is written unless every level compiles and the
 * manifest can be made.
 */
using System.Text;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>Turns the texts of levels into the documents that the game reads.</summary>
internal static class LevelBaker
{
    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "levels");
        if (!Directory.Exists(folder))
            yield break;
        // A level may use any item or shared symbol, so these files are inputs of each sequence's
        // job.
        string[] items = [.. CatalogReader.FindFiles(contentFolder), .. LevelSequence.FindSymbolFiles(folder)];
        foreach (string file in Directory.EnumerateFiles(folder, "*.txt"))
        {
            string levelFolder = Path.ChangeExtension(file, null);
            string[] levels = Directory.Exists(levelFolder) ? Directory.GetFiles(levelFolder, "*.txt") : [];
            // The file system promises no order; sorting keeps the job's inputs in the same order
            // from run to run.
            Array.Sort(levels, StringComparer.Ordinal);
            string name = $"levels/{Path.GetFileName(levelFolder)}";
            yield return new BakeJob(name, [.. BakerCode.All, file, .. levels, .. items], output => Bake(file, contentFolder, output));
        }
    }

    private static void Bake(string file, string contentFolder, BakeOutput output)
    {
        LevelSequence sequence = new(file);
        LevelCompiler compiler = new(sequence, CatalogReader.Read(contentFolder));
        List<Exception> faults = [];
        List<LevelV2> levels = [];
        for (int i = 0; i < sequence.Files.Count; i++)
        {
            try
            {
                levels.Add(compiler.Compile(sequence.Files[i], i));
            }
            catch (ContentException fault)
            {
                faults.Add(fault);
            }
        }

        // CreateManifest pairs levels[i] with Files[i], which holds only if no level was left out.
        if (faults.Count > 0)
            throw new AggregateException(faults);
        Write($"manifests/{sequence.Id}.json", sequence.CreateManifest(levels).ToString());
        foreach (LevelV2 level in levels)
            Write($"levels/{level.Id}.json", level.ToString());

        void Write(string name, string text) => output.Write(name, stream => stream.Write(Encoding.UTF8.GetBytes(text)));
    }
}
