/*
 * Bakes the content folder into the output folder and reports the outcome as an exit code: 0 for
 * success, 1 for collected faults, each printed, and 2 for wrong arguments.
 */
using System.Diagnostics;
using System.Globalization;
using Tallbrook.ContentBuilder;

if (args.Length != 2)
{
    Console.Error.WriteLine("Usage: ContentBuilder <content folder> <output folder>");
    return 2;
}

var watch = Stopwatch.StartNew();
try
{
    IReadOnlyList<string> baked = new Bakery(args[1]).Run(Jobs.Find(args[0]));
    if (baked.Count > 0)
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"Baked {baked.Count} pieces of content in {watch.Elapsed.TotalSeconds:0.0} s."));
    return 0;
}
catch (AggregateException faults)
{
    foreach (Exception fault in faults.InnerExceptions)
        Console.Error.WriteLine(fault);
    return 1;
}
