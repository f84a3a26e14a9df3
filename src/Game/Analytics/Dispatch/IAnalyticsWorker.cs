namespace Tallbrook.Analytics;

/// <summary>Delivers records in the background, and removes the files of those that the collector has accepted or refused.</summary>
public interface IAnalyticsWorker
{
    /// <summary>Has all files of the folder delivered soon.</summary>
    /// <param name="url">Empty if there is no collector.</param>
    void Schedule(string folder, string url, string idToken);

    /// <summary>Has one file delivered.</summary>
    void Dispatch(int channel, string url, string deviceId, string idToken, string filePath, string eventName);
}
