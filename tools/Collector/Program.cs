/*
 * Runs the collector from the command line and prints each accepted event until the process is
 * stopped. It returns 2 for arguments it can't read and 1 if the listener fails, for example on a
 * port in use.
 */
using System.Net;
using Tallbrook.Collector;

ushort port = 8099;
CollectorAnswer answer = CollectorAnswer.Ok;
if (args.Length > 2 || (args.Length > 0 && !ushort.TryParse(args[0], out port)) || (args.Length > 1 && !Enum.TryParse(args[1], ignoreCase: true, out answer)))
{
    Console.Error.WriteLine($"Usage: collector [PORT [{string.Join('|', Enum.GetNames<CollectorAnswer>())}]]");
    return 2;
}

try
{
    using CollectorServer server = new(port) { Answer = answer };
    server.Accepted += static (name, record) => Console.WriteLine($"{name} {record}");
    Console.WriteLine($"Start the game with --collector {server.Host}");
    // The server works on other threads; this wait keeps it from being disposed.
    await Task.Delay(Timeout.Infinite);
    return 0;
}
catch (HttpListenerException exception)
{
    Console.Error.WriteLine($"The collector can't use port {port}: {exception.Message}");
    return 1;
}
