using System.Globalization;
using Tallbrook.Bench;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["sprites", string count, string pixels]:
        SpriteBench.Run(int.Parse(count), int.Parse(pixels));
        return 0;
    case ["promises"]:
        PromiseBench.Run();
        return 0;
    default:
        Console.Error.WriteLine("""
            Usage: bench sprites N S    draws N sprites of S pixels and prints milliseconds a frame
                   bench promises       calls, waits and their allocations
            """);
        return 2;
}
