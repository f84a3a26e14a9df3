/*
 * Decodes the image named by the first argument, prints its size, colour count and the mean
 * colours of three horizontal bands, and exits with 0 if it passes the checks, else with 1. An
 * evenly filled picture fails, as its bands don't differ.
 */
#:package SkiaSharp
#:package SkiaSharp.NativeAssets.Linux.NoDependencies

// Says whether a picture of the game can be one: FILE WIDTH HEIGHT.
using System.Globalization;
using SkiaSharp;

using SKBitmap picture = SKBitmap.Decode(args[0]);
string size = $"{picture.Width} {picture.Height}";
SKColor[] pixels = picture.Pixels;
int colors = pixels.Distinct().Count();
// Pixels run row by row from the top; Take drops the short chunk that remains if their number
// isn't divisible by three.
double[][] thirds = [.. pixels.Chunk(pixels.Length / 3).Take(3).Select(MeanColor)];
Console.WriteLine($"{size}, {colors} colours, thirds from the top: {string.Join(" | ", thirds.Select(Describe))}");

bool isPicture = size == $"{args[1]} {args[2]}"
    && colors > 1000
    && Math.Max(Distance(thirds[0], thirds[1]), Distance(thirds[1], thirds[2])) > 10;
return isPicture ? 0 : 1;

static double[] MeanColor(SKColor[] pixels) => [pixels.Average(p => p.Red), pixels.Average(p => p.Green), pixels.Average(p => p.Blue)];

static double Distance(double[] a, double[] b) => a.Zip(b, (x, y) => Math.Abs(x - y)).Max();

static string Describe(double[] color) => string.Join(" ", color.Select(c => c.ToString("0", CultureInfo.InvariantCulture)));
