namespace Tallbrook.Social;

public enum AppleCredentialState
{
    Revoked,
    Authorized,
    NotFound,
    Transferred,
}

/// <summary>The platform's own sign-in. It answers on any thread, and with a description of what went wrong.</summary>
public interface IAppleSignIn
{
    void LogIn(bool asksFullName, bool asksEmail, Action<AppleCredential> onSuccess, Action<string> onError);

    void GetCredentialState(string userId, Action<AppleCredentialState> onState, Action<string> onError);
}

public sealed record AppleCredential(string User, byte[] IdentityToken, byte[] AuthorizationCode)
{
    public string? State { get; init; }

    public string? Email { get; init; }

    public string? FullName { get; init; }

    public string RealUserStatus { get; init; } = "Unknown";
}
