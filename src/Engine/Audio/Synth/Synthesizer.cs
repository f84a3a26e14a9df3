namespace Tallbrook.Engine.Audio.Synth;

/// <summary>Turns sound patches, which are text, into samples. It runs when content is built, never in the game.</summary>
public static class Synthesizer
{
    /// <summary>
    /// Renders one patch. The same files always give the same samples; nothing but these two files is read.
    /// </summary>
    /// <param name="instrumentsFile">The instruments that all patches share.</param>
    /// <exception cref="PatchException">Names the file, the line and the field that is wrong.</exception>
    public static AudioClip Render(string patchFile, string instrumentsFile) =>
        throw new PatchException(patchFile, 1, "", "Patches can't be rendered yet.");
}
