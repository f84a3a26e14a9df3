/*
 * Refuses both requests by handing the same text to onError before the call returns; onSuccess and
 * onState are never called.
 */
using Tallbrook.Social;

namespace Tallbrook.LocalServices;

public sealed class AbsentAppleSignIn : IAppleSignIn
{
    internal const string Refusal = "Signing in is not available on this computer.";

    public void LogIn(bool asksFullName, bool asksEmail, Action<AppleCredential> onSuccess, Action<string> onError) => onError(Refusal);

    public void GetCredentialState(string userId, Action<AppleCredentialState> onState, Action<string> onError) => onError(Refusal);
}
