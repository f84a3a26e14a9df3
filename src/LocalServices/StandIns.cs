using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.LocalServices;

public static class StandIns
{
    /// <summary>Gives the game what stands for the outside services. Called before the game starts.</summary>
    /// <param name="launchUrl">The link with which the game is opened.</param>
    public static LocalCloud Bind(EngineHost host, string? launchUrl = null)
    {
        LocalCloud cloud = new(host);
        DI.Bind<ICloudApp>(cloud);
        DI.Bind<ICloudAnalytics>(new RecordingAnalytics());
        DI.Bind<ICrashReporter>(new CrashNotes(host.Platform.DataFolder));
        DI.Bind<ISocialNetwork>(new AbsentSocialNetwork());
        DI.Bind<IAppleSignIn>(new AbsentAppleSignIn());
        DI.Bind<IDeepLinks>(new LaunchLink(launchUrl));
        return cloud;
    }

    private sealed record LaunchLink(string? LaunchUrl) : IDeepLinks
    {
        /// <summary>No link reaches a game that runs already.</summary>
        public event Action<string>? Activated
        {
            add { }
            remove { }
        }
    }
}
