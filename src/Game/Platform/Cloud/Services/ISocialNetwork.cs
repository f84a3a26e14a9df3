namespace Tallbrook.Platform;

public interface ISocialNetwork
{
    bool IsInitialized { get; }

    void LogAppEvent(string name);
}
