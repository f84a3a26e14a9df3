/*
 * Builds a headless game on a local device for the platform tests, then steps it on request. The
 * constructor's order matters: prepare can still change data and bindings, and the start comes
 * last. Disposal fails a test that left errors untaken.
 */
using Tallbrook.App;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.LocalServices;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.Platform;

/// <summary>The game's services on a device of stand-ins, without a scene of the game.</summary>
internal sealed class DeviceHost : IDisposable
{
    /// <param name="prepare">Runs before the game starts.</param>
    public DeviceHost(Action<HeadlessHost>? prepare = null)
    {
        prepare?.Invoke(Headless);
        Device = LocalDevice.Bind(Headless.Host);
        Vibrator = new RecordingVibrator(Headless.Host.Clock);
        // Bound after the local device, so that the recorder is the vibrator in force.
        DI.Bind<IVibrator>(Vibrator);
        TallbrookGame.Start(Headless.Host, "empty", static () => ViewCamera.Add(width: 9f).SceneObject.AddComponent<Framework.Render.CameraTag>());
        Headless.Step(3);
    }

    public HeadlessHost Headless { get; } = new();

    public LocalDevice Device { get; }

    public RecordingVibrator Vibrator { get; }

    /// <summary>For what other threads do.</summary>
    public void StepUntil(Func<bool> condition, double frameSeconds = 1 / 60.0) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // Steps before asking, so at least one frame runs.
        Headless.Step(1, frameSeconds);
        return condition();
    }, TimeSpan.FromSeconds(20)));

    public void Dispose()
    {
        // Taken before the host goes, but asserted after it, so a failure still releases the host.
        List<LogEntry> errors = Headless.TakeErrors();
        Headless.Dispose();
        Assert.Empty(errors);
    }
}
