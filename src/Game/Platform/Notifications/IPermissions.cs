namespace Tallbrook.Platform;

public enum PermissionAnswer
{
    Granted,
    Denied,
    DeniedAndDontAskAgain,
}

/// <summary>What the player allows the game to do on the device.</summary>
public interface IPermissions
{
    /// <summary>The player is back from a question or from the settings, where these don't take the window's focus.</summary>
    event Action? Returned;

    bool IsGranted(string permission);

    Task<PermissionAnswer> Request(string permission);

    /// <summary>Gives it back. Does nothing on a device that leaves this to the player.</summary>
    void Revoke(string permission);

    /// <summary>Opens the game's page in the system's settings.</summary>
    void OpenSettings();
}
