/*
 * Exchanges JSON messages over UDP with tools in the local network. The shared instance is made at
 * first use and waits for admin mode, which opens the socket, sends a greeting and starts a
 * receive loop on the thread pool. The loop unpacks and checks each datagram, counts it as waiting
 * and posts it to the main thread, where Dispatch runs the callbacks for its type. The socket
 * stays open until the dispose callback closes it, which also ends the loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Talks to tools in the local network, from the moment that admin mode is on.</summary>
public sealed class MessagingClient
{
    internal const string AdminModeKey = "AdminModeEnabled";
    /// <summary>
    /// One mebibyte, given to the decompression as the limit for the unpacked text, not for the
    /// datagram.
    /// </summary>
    private const int LongestMessageBytes = 1 << 20;

    /// <summary>Fewer than what a frame runs of the work posted to it.</summary>
    private const int MostWaitingMessages = 50;

    private static MessagingClient? s_instance;

    /// <summary>
    /// One combined delegate for each message type, read and changed only under a lock on the
    /// dictionary itself.
    /// </summary>
    private readonly Dictionary<string, Action<Message>> m_callbacks = new(16);
    /// <summary>
    /// Null if none are registered; then no socket is opened and a broadcast has no targets.
    /// </summary>
    private readonly MessagingSettings? m_settings;
    private UdpClient? m_udpClient;
    /// <summary>
    /// Raised on the receiving side and lowered on the main thread, hence only touched through
    /// Interlocked and Volatile.
    /// </summary>
    private int m_waitingMessages;

    private MessagingClient() => m_settings = DI.TryResolve<MessagingSettings>(out MessagingSettings? settings) ? settings : null;

    public static MessagingClient Instance
    {
        get
        {
            Initialize();
            return s_instance!;
        }

        set => s_instance = value;
    }

    /// <summary>
    /// A missing key counts as off.
    /// </summary>
    public static bool AdminModeEnabled => Config.TryGet(AdminModeKey, out bool isOn) && isOn;

    /// <summary>How many were received since the last frame.</summary>
    internal int WaitingMessages => Volatile.Read(ref m_waitingMessages);

    /// <summary>Where it listens, once it does.</summary>
    [PublicAPI]
    public IPEndPoint? LocalEndPoint => (IPEndPoint?)m_udpClient?.Client.LocalEndPoint;

    /// <summary>The first use does it as well.</summary>
    public static void Initialize()
    {
        if (s_instance is not null)
            return;
        // The callbacks below hold on to this local, so they stay with this client even if
        // Instance is set to another.
        MessagingClient client = s_instance = new MessagingClient();
        StaticLifetimeUtility.RegisterDisposeCallback(() =>
        {
            // Makes the pending receive fail, which is how the loop ends.
            client.m_udpClient?.Dispose();
            s_instance = null;
        });
        Config.AddListener<bool>(AdminModeKey, isOn =>
        {
            if (isOn)
                client.CreateUdpClient();
        });
    }

    /// <summary>The callback runs on the main thread, after those that came before it, for the rest of the run.</summary>
    public void On(string messageType, Action<Message> callback)
    {
        // Adding to a missing delegate gives just the callback, so the first one for a type needs
        // no case of its own.
        lock (m_callbacks)
            m_callbacks[messageType] = m_callbacks.GetValueOrDefault(messageType) + callback;
    }

    public void Broadcast(Message message)
    {
        if (!AdminModeEnabled)
        {
            Log.Message($"Admin mode disabled: {ApplicationUtility.IsEditor}, {true}");
            return;
        }

        Log.Message($"Client broadcasting message: {message.Type} || {message.Payload}");
        foreach (IPAddress ip in m_settings?.Targets ?? [])
            SendMessage(message, ip);
    }

    public void SendMessage(Message message, IPAddress ip)
    {
        if (!AdminModeEnabled)
            return;
        try
        {
            // The settings can't be null here: a socket is only made with them, and without a
            // socket the arguments aren't evaluated.
            m_udpClient?.Send(JsonSerializer.SerializeToUtf8Bytes(message), new IPEndPoint(ip, m_settings!.SendPort));
        }
        catch (SocketException)
        {
            // Nobody lives at most of the addresses.
        }
    }

    private void CreateUdpClient()
    {
        // Admin mode may be switched on repeatedly; an open socket is kept and no second loop or
        // greeting follows.
        if (m_udpClient is not null || m_settings is null)
            return;
        try
        {
            m_udpClient = new UdpClient(m_settings.ListenAt) { EnableBroadcast = true };
        }
        catch (SocketException exception)
        {
            // The field is still null at this point, so switching the mode on again makes a new
            // attempt.
            EngineLog.Error($"Can't listen for messages at {m_settings.ListenAt}: {exception.Message}");
            return;
        }

        // The socket is already bound, so an answer that comes before the loop runs waits in its
        // buffer.
        Broadcast(new Message("Hello", "World"));
        _ = Task.Run(() => ReceiveAsync(m_udpClient));
    }

    private async Task ReceiveAsync(UdpClient socket)
    {
        while (true)
        {
            try
            {
                // Each datagram is handled before the next is awaited, so messages are posted in
                // the order in which they were received.
                OnMessageReceived((await socket.ReceiveAsync()).Buffer);
            }
            catch (SocketException exception) when (exception.SocketErrorCode == SocketError.ConnectionReset)
            {
                // Windows tells here of an earlier datagram that met a closed port.
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    private void OnMessageReceived(byte[] datagram)
    {
        // While the window is minimised nobody takes them.
        if (WaitingMessages >= MostWaitingMessages)
            return;
        // Malformed data is logged and dropped here, so it doesn't reach the receive loop and end
        // it.
        try
        {
            byte[] text = CompressionUtility.Decompress(datagram, LongestMessageBytes);
            // Refuses a JSON null as well as a missing type, which is why Dispatch can use the
            // type as a key.
            if (JsonSerializer.Deserialize<Message>(text) is not { Type: not null } message)
                throw new JsonException("It has no type.");
            Log.Message($"Client received message ({datagram.Length} -> {text.Length}): {message.Type} || {message.Payload}");
            // Counted before it is posted, or Dispatch could run first and take the number below
            // zero.
            Interlocked.Increment(ref m_waitingMessages);
            ThreadUtility.RunOnMainThread(() => Dispatch(message));
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException or IOException or ArgumentException)
        {
            EngineLog.Warning($"A datagram of {datagram.Length} bytes is no message: {exception.Message}");
        }
    }

    private void Dispatch(Message message)
    {
        // Done first, so a callback that throws doesn't leave its message counted as waiting.
        Interlocked.Decrement(ref m_waitingMessages);
        // The callbacks run inside the lock, which the same thread may enter again. One that calls
        // On for this type therefore doesn't block, and its addition takes part from the next
        // message on.
        lock (m_callbacks)
            m_callbacks.GetValueOrDefault(message.Type!)?.Invoke(message);
        // The test message is answered after its callbacks have run, and to all targets, not just
        // to its sender.
        if (message.Type != "TestType")
            return;
        Log.Message("Client sending response.");
        Broadcast(new Message("TestTypeResponse", "TestPayloadResponse"));
    }
}
