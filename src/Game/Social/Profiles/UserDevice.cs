/*
 * Pairs a device id with its push token, under the same two keys whether it is read as JSON in a
 * profile or written by ToDictionary as input for a backend function.
 */
using System.Text.Json.Serialization;

namespace Tallbrook.Social;

/// <summary>A device that gets push messages.</summary>
public sealed class UserDevice() : IFirebaseFunctionInput
{
    public UserDevice(string? deviceId, string? token)
        : this() => (DeviceId, Token) = (deviceId, token);

    [JsonPropertyName("device_id")]
    public string? DeviceId { get; set; }

    [JsonPropertyName("token")]
    public string? Token { get; set; }

    public void ToDictionary(Dictionary<string, object?> dict) => (dict["device_id"], dict["token"]) = (DeviceId, Token);
}
