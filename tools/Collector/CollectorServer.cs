/*
 * Runs a small HTTP server on the loopback address that stands in for an analytics service. The
 * constructor starts the listener and a loop in the background, which hands each request to a
 * ServeAsync of its own. That has ReadAsync check and unpack the request, chooses the answer,
 * raises Accepted if it is Ok, and replies. Answer is read anew for each request, so it can be
 * changed while the server runs.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Tallbrook.Collector;

public enum CollectorAnswer
{
    /// <summary>
    /// The first value and so the default: a server whose Answer isn't set accepts sound requests.
    /// </summary>
    Ok,
    Nok,
    Error,
    Rubbish,
    Nothing,
}

/// <summary>Takes the game's analytics on this machine alone, and refuses what doesn't keep to the protocol.</summary>
public sealed class CollectorServer : IDisposable
{
    /// <summary>
    /// Counted after unpacking, 1,048,576 bytes. A longer body makes LoadIntoBufferAsync throw an
    /// HttpRequestException, which ReadAsync turns into null.
    /// </summary>
    private const int LongestRecordBytes = 1 << 20;

    private readonly HttpListener m_listener = new();

    /// <param name="port">0 for any that is free.</param>
    public CollectorServer(int port = 0)
    {
        Host = $"http://127.0.0.1:{(port > 0 ? port : FindFreePort())}";
        m_listener.Prefixes.Add(Host + "/post_event/");
        m_listener.Start();
        _ = Task.Run(ListenAsync);
    }

    /// <summary>Tells of each accepted event with its name and its record, on another thread.</summary>
    public event Action<string, JsonElement>? Accepted;

    public string Host { get; }

    /// <summary>What sound requests get.</summary>
    public CollectorAnswer Answer { get; set; }

    /// <summary>
    /// Closing the listener also ends the wait for the next request, and with it the loop.
    /// </summary>
    public void Dispose() => m_listener.Close();

    private static int FindFreePort()
    {
        using TcpListener probe = new(IPAddress.Loopback, 0);
        // The system picks the port when the probe starts, so LocalEndpoint can tell it only after
        // this.
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private static async Task<(string Name, JsonElement Record)?> ReadAsync(HttpListenerRequest request)
    {
        // The values must match to the letter, but of the key only its presence is checked.
        if (request is not { HttpMethod: "POST", ContentType: "application/json; charset=UTF-8" }
            || (request.Headers["Content-Encoding"], request.Headers["Accept"], request.Headers["Firebase-Key"]) is not ("gzip", "*/*", not null))
        {
            return null;
        }

        try
        {
            using StreamContent body = new(new GZipStream(request.InputStream, CompressionMode.Decompress));
            await body.LoadIntoBufferAsync(LongestRecordBytes);
            Dictionary<string, JsonElement[]>? records = await body.ReadFromJsonAsync<Dictionary<string, JsonElement[]>>();
            // Takes exactly one name with exactly one record, as in {"level":[{}]}. Two names, an
            // empty array or two records give null.
            return records?.ToArray() is [(string name, [JsonElement record])] ? (name, record) : null;
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException or HttpRequestException)
        {
            return null;
        }
    }

    private async Task ListenAsync()
    {
        // Whoever stops in the middle or hangs up spoils only his own request.
        while (m_listener.IsListening)
            _ = ServeAsync(await m_listener.GetContextAsync());
    }

    private async Task ServeAsync(HttpListenerContext context)
    {
        (string Name, JsonElement Record)? evt = await ReadAsync(context.Request);
        // An unsound request gets Nok whatever Answer says, even Nothing.
        CollectorAnswer answer = evt is null ? CollectorAnswer.Nok : Answer;
        if (answer == CollectorAnswer.Nothing)
            return;
        // Handlers run before the reply goes out, so they are done when the sender reads its OK.
        if (answer == CollectorAnswer.Ok)
            Accepted?.Invoke(evt!.Value.Name, evt.Value.Record);
        // Error and Rubbish send the same page, which is no JSON, and differ only in the status:
        // 500 and 200.
        context.Response.StatusCode = answer == CollectorAnswer.Error ? 500 : 200;
        string text = answer switch
        {
            CollectorAnswer.Ok => """{"result":"OK","result_array":["OK"]}""",
            CollectorAnswer.Nok => """{"result":"NOK"}""",
            _ => "<html>Out to lunch</html>",
        };
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
    }
}
