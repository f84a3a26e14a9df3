/*
 * Runs the game as a conversation on the console. Listen reads a line, splits it into orders and
 * hands each to Obey, which drives the player; game time moves only as those orders step him, not
 * while input is awaited. Each step also calls ReportScreen, so changes of the screen are printed
 * in the midst of an order's own output. Frames go through a Shutter that stays closed except
 * while Save takes a picture. Coordinates are typed and printed from the top of the picture, but
 * handled from the bottom.
 */
using System.Globalization;
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Platform;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>
/// Plays the game by lines on standard input, on a clock that steps, and prints each change of the screen. For whoever wants to see it as a
/// player does, days later too.
/// </summary>
internal sealed class Sitting
{
    /// <summary>
    /// Also printed for a known order with the wrong number of words, such as "c 10".
    /// </summary>
    private const string Help = """
        c X Y                click at a pixel of the picture
        d X Y X2 Y2          drag from one pixel to another: swap two pieces, or scroll
        p NAME               press the button of that name
        esc                  press Escape
        w SECONDS            let time pass
        b                    the buttons that could be pressed, with their places
        t                    the screens that are up, with their texts
        shot NAME            save a picture
        strip NAME N SECONDS save N pictures, one for every so many seconds
        play [N]             from home: play the next level, or do so N times, with the levels that are offered after it
        home                 deal with all that comes up by itself, as a sensible player would
        start                from home: start a level; d plays it, or
        board                play the level to its end
        away HOURS           close the game and start it again so much later
        pause HOURS          leave it open that long
        inv                  what the player has
        q                    end
        Several on one line are parted by semicolons.
        """;

    private const int DragFrames = 3;

    /// <summary>
    /// Created here and disposed by Listen, so a sitting can listen only once.
    /// </summary>
    private readonly PlayerLife m_life;
    private readonly string m_pictures;
    /// <summary>
    /// The window's real size in pixels, which can differ from the 720 x 1280 asked for. Clicks,
    /// button places and pictures all depend on it.
    /// </summary>
    private readonly int m_width;
    private readonly int m_height;
    private int m_frame;
    /// <summary>
    /// The last line reported, kept so that only a change is printed.
    /// </summary>
    private string m_shown = "";

    private Sitting(Machine machine, string pictures, int width, int height)
    {
        m_pictures = pictures;
        m_width = width;
        m_height = height;
        m_life = new PlayerLife(seed: 7, Temper.Thrifty, machine);
        // Comes after m_life is set, because Player reads from it.
        Player.Stepped += _ => ReportScreen();
    }

    private GamePlayer Player => m_life.Player;

    /// <param name="data">The game's data folder, which may hold an earlier sitting.</param>
    public static void Run(string data, string pictures, DateTimeOffset date)
    {
        using SdlWindow window = new("Tallbrook sitting", (720, 1280));
        (int width, int height) = window.PixelSize;
        using GlDevice device = new(window.GetProcAddress);
        // Each device the game asks for is a new, closed Shutter around the one GlDevice. Listen
        // disposes the life before the device and the window go, in that order.
        Machine machine = LifeBench.Machine with
        {
            DataFolder = Directory.CreateDirectory(data).FullName,

            // Of a longer frame the game's waits count only 1/20 s, and would fall behind what moves.
            FrameSeconds = 1 / 30.0,
            Date = date,
            Cloud = CloudState.Well,
            WindowSize = (width, height),
            CreateDevice = () => new Shutter(device),
        };
        new Sitting(machine, Directory.CreateDirectory(pictures).FullName, width, height).Listen();
    }

    private void Listen()
    {
        using PlayerLife life = m_life;
        Console.WriteLine("ready");
        // Ends at the end of the input too, when ReadLine returns null.
        while (Console.ReadLine() is { } line && line != "q")
        {
            foreach (string order in line.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                // Caught for each order by itself, so the rest of the line is still carried out
                // and the sitting goes on.
                try
                {
                    Obey(order);
                }
                catch (Exception exception)
                {
                    Console.WriteLine($"{order}: {exception.Message}");
                }
            }

            // Faults are gathered over the whole line and then cleared, so each is printed once.
            // The "ok" that follows marks the end of the answer, not success: it comes after
            // failed orders as well.
            foreach (string fault in life.Faults.Concat(Player.Faults))
                Console.WriteLine($"fault: {fault}");
            life.Faults.Clear();
            Player.Faults.Clear();
            Console.WriteLine("ok");
        }
    }

    private void Obey(string order)
    {
        // Splits at each single space, so a doubled space yields an empty word and the order no
        // longer fits its pattern.
        string[] words = order.Split(' ');
        // Joins the words again for names that contain spaces, as in "p Home page".
        string rest = string.Join(' ', words[1..]);
        switch (words)
        {
            case ["c", var x, var y]:
                Player.Click(ParsePixel(x, y));
                break;
            case ["d", var x, var y, var toX, var toY]:
                Drag(ParsePixel(x, y), ParsePixel(toX, toY));
                break;
            case ["p", ..]:
                // Takes the full form that b prints as well as the bare name, so a line of that
                // list can be used to tell apart buttons of the same name.
                Player.Press(rest, button => button.ToString() == rest || button.Name == rest);
                break;
            case ["esc"]:
                Player.PressEscape();
                break;
            case ["w", var seconds]:
                Player.Wait(Parse(seconds));
                break;
            case ["b"]:
                // Turns the height back to count from the top, so the numbers can be given to c as
                // they are. In a picture 1280 high, a button at 1000 is printed as 280.
                Console.WriteLine(string.Join('\n', Screen.Buttons.Select(button => $"  {button} ({button.Pixel.X:0} {m_height - button.Pixel.Y:0})")));
                break;
            case ["t"]:
                foreach (string screen in ScreenLog.Shown.Distinct())
                    Console.WriteLine($"  {screen}: {string.Join(" / ", Screen.TextsOf(screen).Where(static text => text.Length > 0))}");
                break;
            case ["shot", var name]:
                Save(name);
                break;
            case ["strip", var name, var count, var seconds]:
                // A count of 2.9 is cut to 2. Taking a picture steps one frame itself, so pictures
                // are 1/30 s further apart than the seconds given.
                for (int i = 0; i < (int)Parse(count); i++)
                {
                    Save($"{name}-{i:00}");
                    Player.Wait(Parse(seconds));
                }

                break;
            case ["play", ..]:
                // Without a number one level is played; zero or less plays none. Coming home first
                // clears away what the level before has left.
                for (int i = rest.Length == 0 ? 1 : (int)Parse(rest); i > 0; i--)
                {
                    m_life.ComeHome();
                    m_life.PlayLevel();
                }

                break;
            case ["home"]:
                m_life.ComeHome();
                break;
            case ["start"]:
                Player.WaitForHome();
                Player.StartLevel();
                break;
            case ["board"]:
                Console.WriteLine(Player.PlayBoard() ? "  won" : "  lost");
                break;
            case ["away", var hours]:
                // Closes the game and starts it again, while pause below keeps the same run open.
                Player.Restart(TimeSpan.FromHours(Parse(hours)));
                break;
            case ["pause", var hours]:
                Player.Pause(TimeSpan.FromHours(Parse(hours)));
                Player.TakeMouse();
                break;
            case ["inv"]:
                Console.WriteLine($"  level {UserInventory.Default.MaxReachedLevelValue}, {UserInventory.Default.Lives} lives, {Holdings.Now}");
                break;
            default:
                Console.WriteLine(Help);
                break;
        }
    }

    /// <summary>
    /// Expects a point as decimal sign whatever the system's language. Anything that is no number
    /// throws, and Listen prints the message.
    /// </summary>
    private static double Parse(string number) => double.Parse(number, CultureInfo.InvariantCulture);

    /// <summary>Pictures count from their top, the pointer from the bottom.</summary>
    private Vector2 ParsePixel(string x, string y) => new((float)Parse(x), m_height - (float)Parse(y));

    /// <summary>
    /// Spreads the drag over frames, since the game sees the pointer only when it steps. The press
    /// gets a frame of its own, then the pointer moves to 1/3, 2/3 and the end, each followed by a
    /// frame. After the release two more pass, which makes six in all.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        InputState input = Player.Host.Input;
        input.PressPointer(from);
        for (int i = 1; i <= DragFrames; i++)
        {
            Player.Step();
            input.MovePointer(Vector2.Lerp(from, to, i / (float)DragFrames));
        }

        // Lets the game see the pointer at its goal while it is still held.
        Player.Step();
        input.ReleasePointer(to);
        Player.Step(2);
    }

    private void ReportScreen()
    {
        // Looks at every sixth step, which is 0.2 s at 30 frames a second. A screen that comes and
        // goes between two looks isn't reported.
        if (m_frame++ % 6 != 0)
            return;
        string shown = string.Join(" | ", ScreenLog.Shown.Distinct());
        if (shown == m_shown)
            return;
        m_shown = shown;
        // The time is the game's own, so it jumps ahead after away or pause.
        Console.WriteLine($"  {Player.Host.Platform.Time.GetUtcNow():ddd dd HH:mm:ss} {shown}");
    }

    /// <summary>
    /// Nothing is drawn while the shutter is closed, so one frame is stepped with it open and then
    /// read back. Each picture thus moves the game on by a frame.
    /// </summary>
    private void Save(string name)
    {
        Shutter shutter = (Shutter)Player.Host.Display.Device;
        shutter.IsOpen = true;
        Player.Step();
        shutter.IsOpen = false;
        PngFile.Write(Path.Combine(m_pictures, name + ".png"), m_width, m_height, shutter.Read(null));
    }
}
