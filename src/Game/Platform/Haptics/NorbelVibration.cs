namespace Tallbrook.Platform;

/// <summary>Lets the device vibrate, where there is one that can.</summary>
public static class NorbelVibration
{
    public static bool CanVibrate() => false;

    public static void Vibrate(VibrationPreset? preset)
    {
    }
}
