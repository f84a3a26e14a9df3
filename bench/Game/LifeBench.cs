using System.Diagnostics;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Lets a machine live through the game, and prints what it met.</summary>
internal static class LifeBench
{
    /// <summary>Few frames make a short run, and the game must not depend on their number.</summary>
    public static Machine Machine { get; } = new() { Cloud = CloudState.Well, FrameSeconds = 1 / 15.0 };

    /// <returns>Whether all went well.</returns>
    public static bool Run(int seed, LifeOptions options)
    {
        long start = Stopwatch.GetTimestamp();
        using PlayerLife life = new(seed, options.Temper, Machine with { Cloud = options.Cloud });
        if (options is { Temper: Temper.Lazy, LastLevel: null })
            life.LiveFor(PlayerLife.LazyTime);
        else
            life.LiveThrough(options.LastLevel ?? PlayerLife.LastLevel);

        // The others open less, and a short life leads nowhere.
        if (options is { Temper: Temper.Curious, LastLevel: null })
            life.Faults.AddRange(life.Screens.Unexplained.Select(static screen => $"{screen} never came."));

        TimeSpan age = life.Player.Host.Platform.Time.GetUtcNow() - Machine.Date;
        Console.WriteLine($"{age.TotalDays:0} days lived in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s");
        foreach (string figure in life.Figures.Describe().Concat(life.Dues.Describe()))
            Console.WriteLine(figure);
        return Report(life);
    }

    /// <summary>Prints screens and faults.</summary>
    /// <inheritdoc cref="Run"/>
    public static bool Report(PlayerLife life)
    {
        Console.WriteLine($"Seen: {string.Join(", ", life.Screens.Seen)}");
        Console.WriteLine($"Missed: {string.Join(", ", life.Screens.Missed)}");
        life.Faults.ForEach(Console.WriteLine);
        Console.WriteLine($"{life.Figures.Level - 1} levels, {life.Screens.Seen.Count} screens, {life.Faults.Count} faults");
        return life.Faults.Count == 0;
    }
}

internal sealed record LifeOptions(int? LastLevel = null, Temper Temper = Temper.Curious, CloudState Cloud = CloudState.Well)
{
    /// <returns>Null if a word is none of those that the usage names.</returns>
    public static LifeOptions? Parse(string[] words) => words.Aggregate((LifeOptions?)new LifeOptions(), static (options, word) => word switch
    {
        _ when options is null => null,
        "thrifty" => options with { Temper = Temper.Thrifty },
        "lazy" => options with { Temper = Temper.Lazy },
        "silent" => options with { Cloud = CloudState.Silent },
        "off" => options with { Cloud = CloudState.Off },
        _ => int.TryParse(word, out int level) ? options with { LastLevel = level } : null,
    });
}
