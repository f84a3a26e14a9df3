/*
 * Reads the level of each sound patch in the content folder and fails if sounds of the same kin
 * lie too far apart. The query names a file by its relative path and groups it by the first
 * pattern in s_kin that fits; the assertions then compare the softest and the loudest of a group.
 * The order of s_kin matters: "board/land" counts as an undertone only because that entry stands
 * before "^board/".
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Tallbrook.ContentBuilder.Sounds;

namespace Tallbrook.ContentBuilder.Tests;

/// <summary>The synthesizer brings every sound to the loudness that its level names, so the levels tell how the game's sounds compare.</summary>
public sealed class SoundBalanceTests
{
    private const float WidestSpreadDecibels = 6f;

    /// <summary>A sound belongs to the first kin that fits its name.</summary>
    private static readonly (string Name, string Pattern)[] s_kin =
    [
        ("music", "^music/"),
        ("jingles", "star_|/win$|/lose$|out_of_moves|built|town/unlock|fanfare|finish"),
        ("matches", "match_|special_created|goal_collected"),
        ("blasts", "blast|ball.*burst|propeller_hit|rocket_launch|shield|^power_ups/.*(hit|shot|spray|run|done)"),
        ("run-ups", "swell|ball_start|ball_hit|take_off|rocket_fly|^power_ups/"),
        ("touches", "button|popup|swap|item_pick|move_left"),
        ("undertones", "board/land|item_pop|fuse|spin|propeller_fly|ivy"),
        ("obstacles", "^board/"),
        ("rewards and events", ""),
    ];

    [Fact]
    public void No_sound_stands_out_among_its_kin()
    {
        string folder = FindSounds();
        string instruments = Path.Combine(folder, "instruments.json");
        // Uniform slashes and the dropped extension let patterns such as "/win$" fit on any
        // platform. First throws for a name that no pattern fits.
        IEnumerable<IGrouping<string, (string Name, float Level)>> kin =
            from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
            where file != instruments
            let name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')
            group (name, PatchReader.Read(file, instruments).Level) by s_kin.First(k => Regex.IsMatch(name, k.Pattern)).Name;

        // A kin without sounds forms no group, so this catches a pattern that has stopped fitting
        // anything.
        Assert.Equal(s_kin.Length, kin.Count());
        Assert.All(kin, static sounds =>
        {
            ((string Name, float Level) softest, (string Name, float Level) loudest) = (sounds.MinBy(static s => s.Level), sounds.MaxBy(static s => s.Level));
            Assert.True(loudest.Level - softest.Level <= WidestSpreadDecibels, $"Among the {sounds.Key}, {loudest} is too far above {softest}.");
        });
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the test needs the source tree where
    /// it was built.
    /// </summary>
    private static string FindSounds([CallerFilePath] string thisFile = "") => Path.GetFullPath("../../content/sounds", Path.GetDirectoryName(thisFile)!);
}
