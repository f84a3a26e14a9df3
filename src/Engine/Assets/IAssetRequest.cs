namespace Tallbrook.Engine.Assets;

internal interface IAssetRequest
{
    /// <summary>What goes on on other threads.</summary>
    Task Preparation { get; }

    /// <summary>Ends the load if its preparation is over. True when nothing is left to do.</summary>
    bool TryFinish();
}
