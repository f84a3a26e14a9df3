/*
 * Turns the command line into a record that can't change afterwards and that Program reads to
 * start the game. Parse goes through the arguments from left to right and replaces the record by a
 * copy with one more property set, so an option given twice keeps its last value. The helpers
 * check the values and report bad text and unreadable files as FormatException, which Main shows
 * as a message. Rules that join two options are checked after the loop, as options may come in any
 * order.
 */
using System.Globalization;
using System.Text.Json;
using Tallbrook.Analytics;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Economy;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Gallery;

namespace Tallbrook.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record StartOptions
{
    /// <summary>
    /// Printed for --help. A new option needs a line here as well as an arm in the switch of Parse.
    /// </summary>
    public const string Help = """
        Tallbrook, a match-3 game with a town to rebuild.

          --scene gallery/PAGE  open a page of the gallery instead of the game
          --size WIDTHxHEIGHT   size of the window; without it, a portrait that fits the display
          --data FOLDER         where the game keeps its files
          --level N             make N the player's level, and the highest that he has reached
          --level-file FILE     begin with the level in the file, a level document in JSON
          --clock SHIFT         shift the device's clock, as in +3d, -2h or +45m; the date of a
                                saved game goes on from where it was, if that is later
          --actions FILE        play the pointer actions in the file: lines such as
                                "0.5 click 360 640" or "1 drag 100 400 180 400",
                                seconds first, then pixels from the window's top left
          --quit-after SECONDS  leave after that time
          --picture FILE        save the picture of that time as a PNG file; without a
                                display, run the game under xvfb-run
          --headless            run without window and sound, as fast as the machine can
          --collector URL       post the analytics there; without it they stay on this machine
          --lan                 in admin mode, talk to tools in the local network
          --offline             play as if the cloud couldn't be reached
          --developer           a sandbox install: full log, all debug options, acting for other users
          --link URL            open the game with this link
          --help                show this text
        """;

    /// <summary>
    /// 8 MiB, passed to ReadToEnd as the limit for action files and level files alike.
    /// </summary>
    private const int LongestFileBytes = 8 * 1024 * 1024;

    /// <summary>Beyond it the window system ends the program without a word of its own.</summary>
    private const int LongestWindowSide = 16384;

    /// <summary>
    /// Null starts the game itself; otherwise it is one of GalleryPages.Names.
    /// </summary>
    public string? Scene { get; private init; }

    /// <summary>
    /// Null leaves the size to the window. A headless run makes no window and doesn't read it.
    /// </summary>
    public (int Width, int Height)? Size { get; private init; }

    /// <summary>
    /// Null stands for the platform's default folder, which Play fills in.
    /// </summary>
    public string? DataFolder { get; private init; }

    /// <summary>
    /// Null makes no jump; a number has been checked to lie between 1 and
    /// UserInventory.MostOfAnything.
    /// </summary>
    public int? Level { get; private init; }

    /// <summary>
    /// Read while the options are parsed, so a bad file stops the start before the data folder is
    /// locked or a window opens.
    /// </summary>
    public LevelV2? PlayTestLevel { get; private init; }

    /// <summary>
    /// Zero without --clock, and below zero for a shift into the past.
    /// </summary>
    public TimeSpan ClockShift { get; private init; }

    public PointerScript? Actions { get; private init; }

    /// <summary>
    /// Infinity means that the game doesn't leave by itself. Parse also takes it as the sign that
    /// --quit-after is missing.
    /// </summary>
    public double QuitAfterSeconds { get; private init; } = double.PositiveInfinity;

    /// <summary>
    /// Parse accepts it just with a window and a time to quit.
    /// </summary>
    public string? PictureFile { get; private init; }

    public bool IsHeadless { get; private init; }

    public string? CollectorHost { get; private init; }

    public bool AllowsLan { get; private init; }

    public bool IsOffline { get; private init; }

    /// <summary>
    /// Play derives three things from it: the console's log level, the installer's name and whether
    /// the cloud allows acting for other users.
    /// </summary>
    public bool IsDeveloper { get; private init; }

    public string? Link { get; private init; }

    public bool WantsHelp { get; private init; }

    /// <exception cref="FormatException">The message tells the player what is wrong.</exception>
    public static StartOptions Parse(IReadOnlyList<string> arguments)
    {
        StartOptions options = new();
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            // Moves i on, so that the loop doesn't take the value for an option. In "--level 5
            // --offline" the call at i = 0 returns "5" and leaves i at 1, and the loop goes on
            // with "--offline". A missing or empty value throws, so the helpers get at least one
            // character.
            string Value() => ++i < arguments.Count && arguments[i].Length > 0 ? arguments[i] : throw new FormatException($"{name} needs a value.");
            // Just the matching arm is evaluated, so an option without a value leaves the next
            // argument alone.
            options = name switch
            {
                "--scene" => options with { Scene = FindScene(Value()) },
                "--size" => options with { Size = ParseSize(Value()) },
                "--data" => options with { DataFolder = Value() },
                "--level" => options with { Level = ParseLevel(Value()) },
                "--level-file" => options with { PlayTestLevel = ReadLevel(Value()) },
                "--clock" => options with { ClockShift = ParseShift(Value()) },
                "--actions" => options with { Actions = ReadActions(Value()) },
                "--quit-after" => options with { QuitAfterSeconds = ParseSeconds(Value()) },
                "--picture" => options with { PictureFile = Value() },
                "--headless" => options with { IsHeadless = true },
                "--collector" => options with { CollectorHost = ParseHost(Value()) },
                "--lan" => options with { AllowsLan = true },
                "--offline" => options with { IsOffline = true },
                "--developer" => options with { IsDeveloper = true },
                "--link" => options with { Link = Value() },
                "--help" => options with { WantsHelp = true },
                _ => throw new FormatException($"There is no option {name}; --help lists them."),
            };
        }

        if (options is { IsHeadless: true, PictureFile: not null })
            throw new FormatException("--picture needs a window; without a display, run the game under xvfb-run instead of --headless.");
        // Without a time, Play's loop would go on for ever and not get to the line that saves the
        // picture.
        if (options is { PictureFile: not null, QuitAfterSeconds: double.PositiveInfinity })
            throw new FormatException("--picture needs the time of the picture in --quit-after.");
        return options;
    }

    private static string FindScene(string name) => GalleryPages.Names.Contains(name)
        ? name
        : throw new FormatException($"There is no scene {name}, but {string.Join(", ", GalleryPages.Names)}.");

    private static PointerScript ReadActions(string path)
    {
        // A missing or locked file throws an IOException, which Main doesn't catch; as a
        // FormatException it ends in a message.
        try
        {
            return PointerScript.Parse(ReadText(path), path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            throw new FormatException(exception.Message, exception);
        }
    }

    /// <summary>
    /// The reader takes the bytes as UTF-8 unless a byte order mark says otherwise, and leaves the
    /// mark out of the text.
    /// </summary>
    private static string ReadText(string path)
    {
        using FileStream file = File.OpenRead(path);
        using StreamReader text = new(new MemoryStream(file.ReadToEnd(LongestFileBytes)));
        return text.ReadToEnd();
    }

    /// <summary>
    /// Signs and blanks fail in TryParse and 0 fails in the range, so "-3" and "0" lead to the same
    /// message.
    /// </summary>
    private static int ParseLevel(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int level)
        && level is > 0 and <= UserInventory.MostOfAnything
            ? level
            : throw new FormatException($"A level is a number from 1 to {UserInventory.MostOfAnything}, not {text}.");

    /// <summary>
    /// A relative address fails in TryCreate, before IsSafe is asked. The result is the text as
    /// typed, not the form that Uri gives it.
    /// </summary>
    private static string ParseHost(string text) => Uri.TryCreate(text, UriKind.Absolute, out Uri? host) && WebRequest.IsSafe(host)
        ? text
        : throw new FormatException($"A collector's address looks like http://127.0.0.1:8099 on this machine, or else like https://example.com, not {text}.");

    private static LevelV2 ReadLevel(string path)
    {
        try
        {
            // Parse deals with the JSON and ImportCheck with the level that comes out; the catch
            // below reports the failures of both with the path.
            return ImportCheck.Checked(LevelV2.Parse(ReadText(path)));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            throw new FormatException($"{path} can't be read as a level: {exception.Message}", exception);
        }
    }

    /// <summary>
    /// The last letter is the unit and the rest the count: "-2h" gives -2 times one hour, and "3d"
    /// works without a sign. Reading the last letter needs a text that isn't empty, which Value in
    /// Parse ensures.
    /// </summary>
    private static TimeSpan ParseShift(string text)
    {
        TimeSpan unit = text[^1] switch
        {
            'd' => TimeSpan.FromDays(1),
            'h' => TimeSpan.FromHours(1),
            'm' => TimeSpan.FromMinutes(1),
            _ => TimeSpan.Zero,
        };
        // Zero marks an unknown letter. A short holds at most 32,767, which is about 90 years in
        // days, so the product can't overflow. A lone "d" leaves no digits and is refused.
        return unit > TimeSpan.Zero && short.TryParse(text[..^1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out short count)
            ? count * unit
            : throw new FormatException($"A shift of the clock looks like +3d, -2h or +45m, not {text}.");
    }

    /// <summary>
    /// Needs exactly two parts around a small x, so "720", "720X1280" and "1x2x3" are refused, as
    /// is a side of 0.
    /// </summary>
    private static (int Width, int Height) ParseSize(string text) =>
        text.Split('x') is [string width, string height]
        && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out int w) && w is > 0 and <= LongestWindowSide
        && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out int h) && h is > 0 and <= LongestWindowSide
            ? (w, h)
            : throw new FormatException($"A size looks like 720x1280, with up to {LongestWindowSide} pixels a side, not {text}.");

    /// <summary>
    /// The point is the decimal sign in every system language: "2,5" is refused, and so is "-1".
    /// With 0 the game leaves after its first frame.
    /// </summary>
    private static double ParseSeconds(string text) =>
        double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double seconds)
            ? seconds
            : throw new FormatException($"Seconds look like 2.5, not {text}.");
}
