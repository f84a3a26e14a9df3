namespace Tallbrook.Platform;

/// <summary>Starts what the game asks of the device, before the first scene.</summary>
public static class DeviceBoot
{
    public static void Run()
    {
        NorbelVibration.Initialize();
        VibrationMessagingBridge.Initialize();
        AppsFlyerManager.Add();
    }
}
