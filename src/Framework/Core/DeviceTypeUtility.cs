/*
 * Tells tablets from phones by the view's size: a tablet needs both a diagonal above 6.5 inches
 * and sides in a ratio below 2.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

public static class DeviceTypeUtility
{
    private const float SmallestTabletInches = 6.5f;
    private const float SlimmestTabletRatio = 2f;

    public static float DeviceDiagonalSizeInInches() =>
        (EngineHost.Current.View.Size / EngineHost.Current.Platform.DotsPerInch).Length();

    public static DeviceType GetDeviceType()
    {
        Vector2 size = EngineHost.Current.View.Size;
        // Longer side over shorter, so turning the device doesn't change the result.
        float ratio = MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        return DeviceDiagonalSizeInInches() > SmallestTabletInches && ratio < SlimmestTabletRatio
            ? DeviceType.Tablet
            : DeviceType.Phone;
    }
}
