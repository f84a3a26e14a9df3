using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.Platform;

/// <summary>What a cloud function answers, or what stands for its answer after a failure.</summary>
public sealed class FunctionResponse
{
    /// <summary>How answers and the records in them are read, and how records are written to caches.</summary>
    public static readonly JsonSerializerOptions JsonSettings = new()
    {
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        WriteIndented = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new ExactJsonNamesAttribute.Converters() },
    };

    public FunctionResponse()
    {
    }

    public FunctionResponse(bool isSuccess, string? rawResponse, string? message, string? errorCode, string? value)
    {
        IsSuccess = isSuccess;
        RawResponse = rawResponse;
        Message = message;
        ErrorCode = errorCode;
        Value = value;
    }

    public static FunctionResponse Empty => new(false, "", "", "", "");

    [JsonIgnore]
    public string? RawResponse { get; set; }

    [JsonPropertyName("success")]
    public bool IsSuccess { get; set; }

    [JsonPropertyName("message")]
    public string? Message { get; set; }

    [JsonPropertyName("errorCode")]
    public string? ErrorCode { get; set; }

    /// <summary>JSON text.</summary>
    [JsonPropertyName("value")]
    public string? Value { get; set; }

    public override string ToString() => $"Success: {IsSuccess}, Message: {Message}, ErrorCode: {ErrorCode}, Value: {CloudLog.Mask(Value)}";
}

/// <param name="RawValue">The JSON text as the backend sent it.</param>
/// <param name="Value">Missing if that text is empty or no T.</param>
public sealed record FunctionResponse<T>(bool IsSuccess, string? Message, string? ErrorCode, string? RawValue, T? Value)
{
    public FunctionResponse(FunctionResponse response)
        : this(response.IsSuccess, response.Message, response.ErrorCode, response.Value, Parse(response.Value))
    {
    }

    public override string ToString() => new FunctionResponse(IsSuccess, null, Message, ErrorCode, RawValue).ToString();

    private static T? Parse(string? json)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json ?? "", FunctionResponse.JsonSettings);
        }
        catch (JsonException exception)
        {
            CloudLog.Report($"Failed to deserialize to type ({typeof(T).Name}): {CloudLog.Mask(json)}", exception);
            return default;
        }
    }
}
