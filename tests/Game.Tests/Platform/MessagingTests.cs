/*
 * Talks to the game's MessagingClient over loopback UDP as an outside tool would. The socket opens
 * when admin mode is switched on; messages then wait in a queue until frames are stepped, and
 * replies come back as plain JSON.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class MessagingTests
{
    /// <summary>
    /// Port 0 lets the system pick free ports, so the tool must be bound before its port goes into
    /// the settings.
    /// </summary>
    [Fact]
    public void In_admin_mode_a_tool_is_greeted_answered_and_obeyed_whatever_rubbish_came_before()
    {
        using UdpClient tool = new(new IPEndPoint(IPAddress.Loopback, 0));
        using DeviceHost host = new(_ => DI.Bind(new MessagingSettings
        {
            ListenAt = new IPEndPoint(IPAddress.Loopback, 0),
            SendPort = ((IPEndPoint)tool.Client.LocalEndPoint!).Port,
            Targets = [IPAddress.Loopback],
        }));
        Assert.Null(MessagingClient.Instance.LocalEndPoint);
        Config.Set("AdminModeEnabled", true);
        Assert.Equal("""{"Type":"Hello","Payload":"World"}""", Receive());

        tool.Send([], MessagingClient.Instance.LocalEndPoint);
        tool.Send("rubbish"u8, MessagingClient.Instance.LocalEndPoint);
        Send("PlayHapticTimelineExhaustive", """{ "Count": 2000000000, "Render": { "Ahaps": ["x"], "Waveforms": [{ "Timings": [-1], "Amplitudes": [9] }] } }""");
        Send("PlayVibration", """{ "AndroidPost26Duration": 77, "RepeatMode": 0 }""");
        Send("TestType", "");
        // Sent last, so its answer shows that the messages before it were dealt with.
        Assert.Equal("""{"Type":"TestTypeResponse","Payload":"TestPayloadResponse"}""", Receive());
        Assert.Equal([(77, 220)], host.Vibrator.Shots.ToArray().Select(shot => (shot.Milliseconds, shot.Amplitude)));
        // The huge Count must not be taken literally: 102 entries are expected for the whole
        // exchange.
        Assert.Equal(2 + 100, host.Headless.TakeErrors(LogLevel.Warning).Count);

        for (int i = 0; i < 150; i++)
            Send("Unknown", "");
        // No frame runs here, so nothing is drained; False means the queue never passed 50 in 200
        // ms despite 150 messages.
        Assert.False(SpinWait.SpinUntil(static () => MessagingClient.Instance.WaitingMessages > 50, 200));
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                host.Headless.Step();
                return MessagingClient.Instance.WaitingMessages == 0;
            },
            10_000));

        void Send(string type, string payload) =>
            tool.Send(CompressionUtility.Compress(JsonSerializer.SerializeToUtf8Bytes(new Message(type, payload))), MessagingClient.Instance.LocalEndPoint);

        string Receive()
        {
            // Waiting for data first keeps Receive from blocking the thread that steps the game.
            host.StepUntil(() => tool.Available > 0);
            IPEndPoint? sender = null;
            return Encoding.UTF8.GetString(tool.Receive(ref sender));
        }
    }
}
