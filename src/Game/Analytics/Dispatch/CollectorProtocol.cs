/*
 * Builds the POST for one record and sorts the collector's answer into accepted, refused or to be
 * sent again, going by the answer's text as well as its status code.
 */
using System.Text.Json;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

public enum CollectorVerdict
{
    /// <summary>The record is to be sent again.</summary>
    Failed,
    Accepted,
    Refused,
}

public sealed class AnalyticsResponse
{
    public string? result;
    public string[]? result_array;
}

/// <summary>How records are posted and what the collector's answers mean. Callable from any thread.</summary>
public static class CollectorProtocol
{
    public const string IdTokenKey = "firebase_id_token";

    private const string Refusal = "\"NOK\"";

    /// <summary>
    /// AnalyticsResponse has fields, which the serializer skips by default; without this both would
    /// stay null and no parsed answer would be confirmed.
    /// </summary>
    private static readonly JsonSerializerOptions s_options = new() { IncludeFields = true };

    public static WebRequest CreateRequest(string url, string record, string idToken) => WebRequest.PostJson(url, record).SetHeader("Firebase-Key", idToken);

    public static CollectorVerdict Judge(RequestResult answer)
    {
        // The quotes matter: "NOK" does not contain "OK" with its opening quote.
        // {"result":"OK","result_array":[]} passes the text check, but is not confirmed and gives
        // Failed.
        if (answer is { ResponseCode: 200, Success: true } && answer.ResponseText.Contains("\"OK\"", StringComparison.Ordinal) && Confirms(answer.ResponseText))
            return CollectorVerdict.Accepted;
        return (answer.ResponseText + answer.ResponseError).Contains(Refusal, StringComparison.Ordinal) ? CollectorVerdict.Refused : CollectorVerdict.Failed;
    }

    private static bool Confirms(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<AnalyticsResponse>(text, s_options) is { result: "OK", result_array.Length: > 0 };
        }
        catch (JsonException exception)
        {
            // An answer that cannot be parsed counts as accepted here, so its record is not sent
            // again.
            Log.ExceptionMainThread(new FormatException($"AnalyticsManager: Failed to parse response: {text}", exception));
            return true;
        }
    }
}
