using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

public static class NorbelPluginsCommon
{
    /// <summary>Whether this is a test build that Apple hands out; never on Android.</summary>
    [PublicAPI]
    public static bool IsTestFlight() => ApplicationUtility.IsIOS && EngineHost.Current.Platform.InstallerName == "TestFlight";
}
