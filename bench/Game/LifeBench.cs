using System.Diagnostics;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Lets a machine live through the game, and prints what it met.</summary>
internal static class LifeBench
{
    /// <summary>Of a whole life.</summary>
    public const int LastLevel = 59;

    /// <summary>Few frames make a short run, and the game must not depend on their number.</summary>
    public static Machine Machine { get; } = new() { Cloud = CloudState.Well, FrameSeconds = 1 / 15.0 };

    /// <summary>Reads words that name a temper or a state of the cloud.</summary>
    public static bool TryParse(string[] words, out Temper temper, out CloudState cloud)
    {
        (temper, cloud) = (Temper.Curious, CloudState.Well);
        foreach (string word in words)
        {
            if (Enum.TryParse(word, ignoreCase: true, out Temper named))
                temper = named;
            else if (!Enum.TryParse(word, ignoreCase: true, out cloud))
                return false;
        }

        return true;
    }

    /// <returns>Whether all went well.</returns>
    public static bool Run(int seed, int lastLevel, Temper temper, CloudState cloud)
    {
        long start = Stopwatch.GetTimestamp();
        using PlayerLife life = new(seed, temper, Machine with { Cloud = cloud });
        life.LiveThrough(lastLevel);

        TimeSpan age = life.Player.Host.Platform.Time.GetUtcNow() - Machine.Date;
        Console.WriteLine($"{age.TotalDays:0} days lived in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s");
        foreach (string figure in life.Figures.Describe())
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
