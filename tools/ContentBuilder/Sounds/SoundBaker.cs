/*
 * Yields one job for each JSON file below the sounds folder except the shared instruments, and
 * none where the folder is missing. A patch is rendered and written as WAV only when its job's
 * callback runs.
 */
using Tallbrook.Engine.Audio;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Plays each sound patch into a file of samples.</summary>
internal static class SoundBaker
{
    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "sounds");
        if (!Directory.Exists(folder))
            yield break;
        string instruments = Path.Combine(folder, "instruments.json");
        foreach (string patch in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Where(f => f != instruments))
        {
            // ui/click.json becomes sounds/ui/click, with forward slashes on Windows too.
            string name = "sounds/" + Path.ChangeExtension(Path.GetRelativePath(folder, patch), null).Replace('\\', '/');
            yield return new BakeJob(name, [.. BakerCode.OfSlowJobs, instruments, patch], output =>
            {
                AudioClip clip = Synthesizer.Render(patch, instruments);
                output.Write(name + ".wav", stream => WavFile.Write(stream, clip));
            });
        }
    }
}
