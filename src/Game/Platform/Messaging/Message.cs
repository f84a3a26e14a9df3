using System.Text.Json.Serialization;

namespace Tallbrook.Platform;

/// <summary>What travels between the game and the tools of its makers.</summary>
/// <param name="Payload">Its meaning depends on the type.</param>
[method: JsonConstructor]
public sealed record Message(string? Type = null, string? Payload = null);
