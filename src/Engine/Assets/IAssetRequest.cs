namespace Tallbrook.Engine.Assets;

internal interface IAssetRequest
{
    /// <summary>Ends the load if its preparation is over. True when nothing is left to do.</summary>
    bool TryFinish();
}
