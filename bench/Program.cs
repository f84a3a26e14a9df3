using System.Globalization;
using BenchmarkDotNet.Running;
using Tallbrook.Bench;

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
    case ["levels", string first, string last, string count]
        when TryParse(first, out int firstValue) && TryParse(last, out int lastValue) && TryParse(count, out int countValue):
        LevelBench.Run(firstValue, lastValue, countValue);
        return 0;
    case ["play", string seed, string count] when TryParse(seed, out int seedValue) && TryParse(count, out int countValue):
        return PlayBench.Run(seedValue, countValue) ? 0 : 1;
    case ["code", .. string[] filter]:
        BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmarks).Assembly).Run(["--filter", .. filter.DefaultIfEmpty("*")]);
        return 0;
    default:
        Console.Error.WriteLine("""
            Usage: bench sprites N S       draws N sprites of S pixels and prints milliseconds a frame
                   bench promises          calls, waits and their allocations
                   bench events            sends over the event bus
                   bench tweens N          a frame with N running tweens
                   bench collections       unmanaged containers beside the library's
                   bench board             frames of a full board, quiet and in cascades
                   bench levels A B N      plays the levels A to B N times each and prints how often a good player wins
                   bench play SEED N       plays all levels with N seeds and prints what goes wrong
                   bench code [FILTER]     measures pieces of the engine by themselves
            """);
        return 2;
}

static bool TryParse(string text, out int value) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value);
