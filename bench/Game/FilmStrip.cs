/*
 * Collects pictures in a sheet of 6 by 3 cells and writes a numbered PNG whenever it is full. Add
 * shrinks each picture into its cell and writes the time below it; after the last one, Finish must
 * be called to save a sheet that is partly filled. Sheet and pictures both keep their rows from
 * the bottom up, so the first row of cells lies at the end of the array.
 */
using System.Globalization;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Bench;

/// <summary>Lays small pictures side by side, each with its time below, in files that can be read at a glance.</summary>
/// <param name="path">Without number and ending.</param>
/// <param name="width">Of a picture, before it is made smaller.</param>
/// <param name="height">See <paramref name="width"/>.</param>
internal sealed class FilmStrip(string path, int width, int height)
{
    private const int Columns = 6;
    private const int Rows = 3;
    private const int Shrink = 4;
    private const int Gap = 4;
    private const int PixelBytes = 4;

    // Digits are made of dots.
    private const int DigitWidth = 3;
    private const int DigitHeight = 5;
    private const int DotSize = 3;

    private static readonly byte[] s_white = [255, 255, 255, 255];
    private static readonly byte[] s_red = [255, 80, 80, 255];

    /// <summary>Rows of dots from the top down.</summary>
    private static readonly Dictionary<char, int> s_digits = new()
    {
        ['0'] = 0b111_101_101_101_111, ['1'] = 0b010_110_010_010_111, ['2'] = 0b111_001_111_100_111, ['3'] = 0b111_001_111_001_111,
        ['4'] = 0b101_101_111_001_001, ['5'] = 0b111_100_111_001_111, ['6'] = 0b111_100_111_101_111, ['7'] = 0b111_001_001_001_001,
        ['8'] = 0b111_101_111_101_111, ['9'] = 0b111_101_111_001_111, ['.'] = 0b000_000_000_000_010,
    };

    private readonly int m_cellWidth = (width / Shrink) + Gap;
    /// <summary>
    /// The two extra dots leave a margin of one dot below and above the digits. A picture of 720 by
    /// 1280 gets a cell of 184 by 341 pixels, 21 of them for the time.
    /// </summary>
    private readonly int m_cellHeight = (height / Shrink) + ((DigitHeight + 2) * DotSize);
    private byte[] m_sheet = [];
    /// <summary>
    /// Counts on across sheets, as both the place in a sheet and the number of its file come from
    /// it.
    /// </summary>
    private int m_count;

    /// <param name="pixels">As a graphics device reads them: rows from the bottom up.</param>
    /// <param name="isMarked">Whether the time is written in red.</param>
    public void Add(ReadOnlySpan<byte> pixels, double seconds, bool isMarked)
    {
        int place = m_count++ % (Columns * Rows);
        // A new array is all zero, so cells that stay empty are transparent and nothing of the
        // sheet before shows through.
        if (place == 0)
            m_sheet = new byte[Columns * m_cellWidth * Rows * m_cellHeight * PixelBytes];
        (int left, int bottom) = (place % Columns * m_cellWidth, (Rows - 1 - (place / Columns)) * m_cellHeight);
        Write(seconds.ToString("0.00", CultureInfo.InvariantCulture), isMarked ? s_red : s_white, left, bottom + DotSize);
        Copy(pixels, left, bottom + m_cellHeight - (height / Shrink));
        if (place == (Columns * Rows) - 1)
            Save();
    }

    /// <summary>Saves the last file, if it isn't full.</summary>
    public void Finish()
    {
        // A remainder of zero means that Add has saved the last sheet already, or that there was
        // no picture.
        if (m_count % (Columns * Rows) > 0)
            Save();
    }

    private void Save()
    {
        (int sheet, int last) = Math.DivRem(m_count - 1, Columns * Rows);
        // Rows that were not reached are cut off. After 20 pictures, sheet is 1 and last is 1, so
        // file 2 gets one row of cells, taken from the end of the array where the top is.
        int usedHeight = ((last / Columns) + 1) * m_cellHeight;
        PngFile.Write($"{path} {sheet + 1}.png", Columns * m_cellWidth, usedHeight, m_sheet.AsSpan(^(usedHeight * Columns * m_cellWidth * PixelBytes)..));
    }

    private Span<byte> PixelAt(int x, int y) => m_sheet.AsSpan(((y * Columns * m_cellWidth) + x) * PixelBytes, PixelBytes);

    private void Copy(ReadOnlySpan<byte> pixels, int left, int bottom)
    {
        // Each byte of the small picture is the mean of the same channel in a block of 4 by 4
        // pixels. Columns and rows beyond a multiple of 4 are left out.
        for (int i = 0; i < width / Shrink * (height / Shrink) * PixelBytes; i++)
        {
            int x = i / PixelBytes % (width / Shrink);
            int y = i / PixelBytes / (width / Shrink);
            int channel = i % PixelBytes;
            int sum = 0;
            for (int near = 0; near < Shrink * Shrink; near++)
                sum += pixels[(((((y * Shrink) + (near / Shrink)) * width) + (x * Shrink) + (near % Shrink)) * PixelBytes) + channel];
            PixelAt(left + x, bottom + y)[channel] = (byte)(sum / (Shrink * Shrink));
        }
    }

    private void Write(string text, byte[] color, int left, int bottom)
    {
        for (int i = 0; i < text.Length * DigitWidth * DigitHeight; i++)
        {
            (int digit, int dot) = (i / (DigitWidth * DigitHeight), i % (DigitWidth * DigitHeight));
            // Bit 0 is the dot at the bottom right and bit 14 the one at the top left. A character
            // that isn't in the table throws, so the text may hold digits and a point, but no
            // minus sign.
            if ((s_digits[text[digit]] >> dot & 1) == 0)
                continue;
            // Digits are 4 dots apart, 3 wide and 1 for the gap. Dot 0 of the second digit starts
            // (4 + 2) * 3 = 18 pixels from the left.
            int x = left + (((digit * (DigitWidth + 1)) + DigitWidth - 1 - (dot % DigitWidth)) * DotSize);
            for (int pixel = 0; pixel < DotSize * DotSize; pixel++)
                color.CopyTo(PixelAt(x + (pixel % DotSize), bottom + (dot / DigitWidth * DotSize) + (pixel / DotSize)));
        }
    }
}
