using JetBrains.Annotations;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Waits for the backend, without a limit.</summary>
[PublicAPI]
public static class FirebaseHelper
{
    public static async Promise<IFirebaseUser> WaitForFirebaseInitialization()
    {
        await Promise.WaitUntil(static () => SDKManager.HasInstance() && SDKManager.Instance.Firebase.Auth.CurrentUser is { UserId.Length: > 0 });
        return SDKManager.Instance.Firebase.Auth.CurrentUser!;
    }

    public static async Promise WaitForFirebaseFunctions() =>
        await Promise.WaitUntil(static () => SDKManager.Instance.Firebase.Functions.IsReady());
}

/// <summary>The place of the backend among the services of authoring tools. In the game it does nothing.</summary>
public sealed class FirebaseEditMode : Service<FirebaseEditMode>;
