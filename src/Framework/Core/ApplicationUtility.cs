using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Facts about the running app. Stored data and rules of the game rely on the build's platform constants.</summary>
public static class ApplicationUtility
{
    public const string SystemInstallerName = "com.google.android.packageinstaller";

    public const bool IsEditor = false;
    public const bool IsAndroid = true;
    public const bool IsIOS = false;

    public static string PersistentDataPath => EngineHost.Current.Platform.DataFolder;

    /// <summary>Whether the app was installed by hand and not from a store; only then does the log talk.</summary>
    public static bool IsSandbox => EngineHost.IsRunning && EngineHost.Current.Platform.InstallerName == SystemInstallerName;

    /// <summary>True from the quit notification on.</summary>
    public static bool IsQuitting { get; set; }
}
