/*
 * Compares two matrices cell by cell through the float Approximately and stops at the first pair
 * that differs by more than the threshold.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public static class MatrixExtensions
{
    public static bool Approximately(this in Matrix4x4 a, in Matrix4x4 b, float threshold)
    {
        for (int row = 0; row < 4; row++)
        {
            for (int column = 0; column < 4; column++)
            {
                if (!a[row, column].Approximately(b[row, column], threshold))
                    return false;
            }
        }

        return true;
    }
}
