/*
 * Picks a benchmark by the first word of the command line and turns its outcome into the exit
 * code: 0 when it went well, 1 when the benchmark reports a failure, 2 when no case fits. The
 * patterns check the number of words and their values together, so a malformed number falls
 * through to the usage text. Commands named PartCommand are missing from that text; PlayBench, for
 * one, passes its own to the processes that it starts.
 */
using System.Globalization;
using BenchmarkDotNet.Running;
using Tallbrook.Bench;

// Printed figures get a decimal point whatever the system's language is. It has to come before the
// first output.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["sprites", string count, string pixels] when TryParse(count, out int countValue) && TryParse(pixels, out int pixelValue):
        SpriteBench.Run(countValue, pixelValue);
        return 0;
    case ["promises"]:
        PromiseBench.Run();
        return 0;
    case ["events"]:
        EventBench.Run();
        return 0;
    case ["tweens", string count] when TryParse(count, out int countValue):
        TweenBench.Run(countValue);
        return 0;
    case ["collections"]:
        CollectionBench.Run();
        return 0;
    case ["board"]:
        BoardBench.Run();
        return 0;
    // One number is the count for all levels; the next case needs three, so the two can't be
    // confused.
    case ["levels", string count] when TryParse(count, out int countValue):
        return LevelBench.Run(1, int.MaxValue, countValue, asNewcomer: false) ? 0 : 1;
    // ParseAll gives null if one word isn't a number, and null fits no list pattern. "levels 1 50
    // 20" gives first 1, last 50 and count 20.
    case ["levels", .. string[] rest] when ParseAll(rest) is [int first, int last, int count]:
        return LevelBench.Run(first, last, count, asNewcomer: false) ? 0 : 1;
    // The closing word makes ParseAll fail in the case above, so the command gets here, where the
    // slice ends before that word.
    case ["levels", .. string[] rest, LevelBench.NewcomerWord] when ParseAll(rest) is [int first, int last, int count]:
        return LevelBench.Run(first, last, count, asNewcomer: true) ? 0 : 1;
    case [LevelBench.PartCommand, .. string[] rest] when ParseAll(rest) is [int first, int last, int count]:
        return LevelBench.RunPart(first, last, count, asNewcomer: false) ? 0 : 1;
    case [LevelBench.PartCommand, .. string[] rest, LevelBench.NewcomerWord] when ParseAll(rest) is [int first, int last, int count]:
        return LevelBench.RunPart(first, last, count, asNewcomer: true) ? 0 : 1;
    // Two numbers leave the range to the defaults of Run, which stand for all levels; the case
    // below takes the range as well.
    case ["play", .. string[] rest] when ParseAll(rest) is [int seed, int count]:
        return PlayBench.Run(seed, count) ? 0 : 1;
    case ["play", .. string[] rest] when ParseAll(rest) is [int seed, int count, int first, int last]:
        return PlayBench.Run(seed, count, first, last) ? 0 : 1;
    case [PlayBench.PartCommand, .. string[] rest] when ParseAll(rest) is [int seed, int first, int last]:
        return PlayBench.RunPart(seed, first, last) ? 0 : 1;
    // A null from LifeOptions.Parse counts as no match and leads to the usage text.
    case ["life", string seed, .. string[] words] when TryParse(seed, out int seedValue) && LifeOptions.Parse(words) is { } options:
        return LifeBench.Run(seedValue, options) ? 0 : 1;
    case ["tour", string folder]:
        return TourBench.Run(folder, 720, 1280) ? 0 : 1;
    // "720x1280" splits into two numbers above zero; "0x1280" or "720" fits no case and shows the
    // usage.
    case ["tour", string folder, string size] when ParseAll(size.Split('x')) is [> 0 and int width, > 0 and int height]:
        return TourBench.Run(folder, width, height) ? 0 : 1;
    // Both numbers may be left out, as ParseAll turns no words into an empty array. One number
    // sets the level alone; with two, the first pattern takes the level and the second the
    // milliseconds.
    case ["film", string folder, string moment, .. string[] rest] when Moment.All.ContainsKey(moment) && ParseAll(rest) is { Length: <= 2 } values:
        FilmBench.Run(folder, moment, values is [int levelValue, ..] ? levelValue : null, values is [_, int ms] ? ms : null);
        return 0;
    // A date without an offset is read as UTC, so the same command begins at the same moment in
    // every time zone.
    case ["sit", string data, string pictures, string date]
        when DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out DateTimeOffset begin):
        Sitting.Run(data, pictures, begin);
        return 0;
    case ["kills", string count] when TryParse(count, out int countValue):
        return KillBench.Run(countValue) ? 0 : 1;
    case [KillBench.PartCommand, string folder, string seed] when TryParse(seed, out int seedValue):
        KilledLife.Run(folder, seedValue);
        return 0;
    case ["screens"]:
        ScreenBench.Run();
        return 0;
    case ["screens", string level] when TryParse(level, out int last):
        ScreenBench.Run(last);
        return 0;
    case ["start"]:
        return StartBench.Run() ? 0 : 1;
    case [StartBench.PartCommand, string folder]:
        StartBench.RunPart(folder);
        return 0;
    case ["memory", string level] when TryParse(level, out int last):
        MemoryBench.Run(last);
        return 0;
    case ["code", .. string[] filter]:
        // Without a filter the asterisk selects all benchmarks, so that --filter has a value in
        // any case.
        BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmarks).Assembly).Run(["--filter", .. filter.DefaultIfEmpty("*")]);
        return 0;
    default:
        Console.Error.WriteLine($"""
            Usage: bench sprites N S       draws N sprites of S pixels and prints milliseconds a frame
                   bench promises          calls, waits and their allocations
                   bench events            sends over the event bus
                   bench tweens N          a frame with N running tweens
                   bench collections       unmanaged containers beside the library's
                   bench board             frames of a full board and of the busiest level, quiet and in cascades
                   bench levels N          plays all levels N times each and prints how often a good player wins
                   bench levels A B N [newcomer]
                                           the same with the levels A to B, for a newcomer too; the league's levels are numbered on
                                           from the last of the main list
                   bench play SEED N [A B] plays all levels, or A to B, with N seeds and prints what goes wrong
                   bench life SEED [N] [thrifty|lazy] [silent|off]
                                           lives into the league (a lazy player for six weeks), or up to level N, and prints faults,
                                           screens and the economy's figures
                   bench tour FOLDER [WxH] saves a picture of every screen that a life leads to
                   bench film FOLDER MOMENT [LEVEL [MS]]
                                           saves pictures of a moment side by side, one for every MS milliseconds; a red time
                                           means that something looks ready and doesn't listen; the moment
                                           is one of {string.Join(", ", Moment.All.Keys)}
                   bench sit DATA PICTURES DATE
                                           plays by lines on standard input, with pictures; "help" lists them
                   bench kills N           kills a life N times, starts it again and checks what is left
                   bench screens [N]       time, draws and allocations of every screen, or of those up to level N
                   bench start             from the start to the home screen and to a level, in a window
                   bench memory N          the size of the process during N levels
                   bench code [FILTER]     measures pieces of the engine by themselves
            """);
        // Sets a mistyped command apart from a benchmark that ran and failed, which gives 1.
        return 2;
}

// Takes digits alone: "-5", "+5" and " 5" fail, and so does a number above int.MaxValue. A parsed
// value is therefore zero or more.
static bool TryParse(string text, out int value) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value);

// Null if one text isn't a number, but an empty array for no texts, since All holds for an empty
// list. The second parse can't fail, as each text has passed TryParse by then.
static int[]? ParseAll(string[] texts) =>
    texts.All(text => TryParse(text, out _)) ? [.. texts.Select(text => int.Parse(text, CultureInfo.InvariantCulture))] : null;
