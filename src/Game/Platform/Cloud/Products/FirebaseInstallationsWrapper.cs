/*
 * Fetches an install id from the backend and stores it in Config. Initialize queues the request
 * just when no id is stored, and Judge decides whether its result is kept, retried or given up.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Gets the id of this install, once.</summary>
public sealed class FirebaseInstallationsWrapper
{
    private const string IdKey = "firebase_installation_id";

    /// <summary>Empty until the backend has given one.</summary>
    public string InstallationId => Config.Get(IdKey, "");

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig)
    {
        if (!string.IsNullOrWhiteSpace(InstallationId))
            return;
        WorkManager.Instance.Enqueue(CloudWork.Create(
            "Firebase.FetchInstallationId", RetryPolicy.Default, app.GetInstallationIdAsync, Judge, static request => Config.Set(IdKey, request.Result)));
    }

    /// <summary>
    /// Cancellation ends the work, while an error or a blank id leads to another try. Result comes
    /// after the first two checks because it throws for a canceled or faulted task.
    /// </summary>
    private static WorkStatus Judge(Task<string?> request)
    {
        const string NoId = "Failed to fetch installation id: empty";
        if (CloudWork.IsAbandoned(request))
            return WorkStatus.Fail;
        if (request.IsFaulted)
            return WorkStatus.Retry;
        if (!string.IsNullOrWhiteSpace(request.Result))
            return WorkStatus.Success;
        Log.Message(NoId);
        CloudLog.ForCrashes(NoId);
        return WorkStatus.Retry;
    }
}
