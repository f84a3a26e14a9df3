using System.Net.Http.Headers;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <param name="ResponseCode">0 if no answer came.</param>
/// <param name="ResponseError">Empty if all went well.</param>
public readonly record struct RequestResult(long ResponseCode, string ResponseText, string ResponseError)
{
    public bool Success => ResponseError.Length == 0;
}

/// <summary>One POST of compressed JSON. Whatever goes wrong on the way is a result, not an exception.</summary>
public sealed class WebRequest : IDisposable
{
    private const int LongestAnswerBytes = 1 << 20;

    private static readonly Lazy<HttpClient> s_client = new(static () => CreateClient());

    private WebRequest(HttpRequestMessage request) => Request = request;

    /// <summary>Null once it is disposed.</summary>
    public HttpRequestMessage? Request { get; private set; }

    /// <summary>Takes the place of the client that all requests share.</summary>
    internal HttpClient? Client { get; set; }

    /// <summary>The headers say who the player is, so only https may leave the machine.</summary>
    public static bool IsSafe(Uri? address) => address is { Scheme: "https" } or { Scheme: "http", IsLoopback: true };

    public static WebRequest PostJson(string url, string json)
    {
        ByteArrayContent body = new(CompressionUtility.Compress(Encoding.UTF8.GetBytes(json)));
        body.Headers.TryAddWithoutValidation("Content-Type", "application/json; charset=UTF-8");
        body.Headers.ContentEncoding.Add("gzip");
        HttpRequestMessage request = new(HttpMethod.Post, Uri.TryCreate(url, UriKind.Absolute, out Uri? address) ? address : null) { Content = body };
        request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue("*/*"));
        return new WebRequest(request);
    }

    public WebRequest SetHeader(string name, string value)
    {
        Request!.Headers.Remove(name);
        Request.Headers.TryAddWithoutValidation(name, value);
        return this;
    }

    /// <summary>Returns at once. The callback runs on the main thread, and the request is disposed after it.</summary>
    public void Send(Action<RequestResult>? onResult) => ReportAsync(onResult).Forget();

    /// <summary>For callers on other threads.</summary>
    public async Task<RequestResult> SendAsync(CancellationToken cancellation = default)
    {
        if (!IsSafe(Request!.RequestUri))
            return new RequestResult(0, "", "Only https may leave the machine.");
        try
        {
            using HttpResponseMessage response = await (Client ?? s_client.Value).SendAsync(Request, cancellation).ConfigureAwait(false);
            string text = Encoding.UTF8.GetString(await response.Content.ReadAsByteArrayAsync(cancellation).ConfigureAwait(false));
            string error = response.IsSuccessStatusCode ? "" : $"HTTP {(int)response.StatusCode} {response.ReasonPhrase}";
            return new RequestResult((long)response.StatusCode, text, error);
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or IOException)
        {
            return new RequestResult(0, "", exception.Message);
        }
    }

    public void Dispose()
    {
        try
        {
            Request?.Dispose();
            Request = null;
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("WebRequest dispose failed", exception));
        }
    }

    /// <summary>Follows no redirection, which would carry the headers elsewhere.</summary>
    /// <param name="trust">Without it, certificates are checked against the system's roots.</param>
    internal static HttpClient CreateClient(X509ChainPolicy? trust = null) =>
        new(new SocketsHttpHandler { AllowAutoRedirect = false, Proxy = new OutwardProxy(), SslOptions = { CertificateChainPolicy = trust } })
        {
            Timeout = TimeSpan.FromSeconds(60),
            MaxResponseContentBufferSize = LongestAnswerBytes,
        };

    private async Promise ReportAsync(Action<RequestResult>? onResult)
    {
        RequestResult result = await Task.Run(() => SendAsync()).ToPromise();
        try
        {
            onResult?.Invoke(result);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("WebRequest callback failed", exception));
        }

        Dispose();
    }
}
