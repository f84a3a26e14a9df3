using System.Runtime.InteropServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Desktop;

/// <summary>Whoever ends the program from outside ends the game as the player would. Disposed after the game, which has saved by then.</summary>
internal sealed class QuitSignals : IDisposable
{
    private readonly TaskCompletionSource m_hasSaved = new();
    private readonly PosixSignalRegistration[] m_registrations;

    public QuitSignals(IPlatform platform) => m_registrations = Array.ConvertAll(
        [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP],
        signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            platform.Quit();
            // Windows ends the process of a closed console when this returns.
            if (OperatingSystem.IsWindows())
                m_hasSaved.Task.Wait();
        }));

    public void Dispose()
    {
        m_hasSaved.SetResult();
        Array.ForEach(m_registrations, static registration => registration.Dispose());
    }
}
