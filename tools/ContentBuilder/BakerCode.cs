using System.Reflection;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// The sources of the code that bakes, which decide the result too. The compiled program wouldn't do: Debug and Release share what is
/// baked, and compile the same sources to different bytes.
/// </summary>
internal static class BakerCode
{
    private static readonly string[] s_slowFolders = ["Art", "Fonts", "Sdf", "Sounds"];

    /// <summary>All of it, with the game's rules of levels and the versions of the packages.</summary>
    public static IReadOnlyList<string> All { get; } = [.. ReadSources().Order(StringComparer.Ordinal)];

    /// <summary>What makes drawings, fonts and sounds. These take long, and a change to a rule of levels need not make them again.</summary>
    public static IReadOnlyList<string> OfSlowJobs { get; } =
        [.. All.Where(file => Path.GetExtension(file) != ".cs" || s_slowFolders.Contains(Path.GetFileName(Path.GetDirectoryName(file))))];

    private static string[] ReadSources()
    {
        Assembly program = typeof(BakerCode).Assembly;
        string[] sources = program.GetCustomAttributes<AssemblyMetadataAttribute>().Single(data => data.Key == "Sources").Value!.Split(';');
        DateTime compiled = File.GetLastWriteTimeUtc(program.Location);
        // What was saved since then bakes only after the next build.
        return Array.Exists(sources, file => File.GetLastWriteTimeUtc(file) > compiled) ? [.. sources, program.Location] : sources;
    }
}
