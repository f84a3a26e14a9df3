using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the player one thing in a level.</summary>
public abstract class Tutorial : DataAsset
{
    /// <summary>The asset's name unless another is given.</summary>
    [Designer]
    public string AnalyticsName
    {
        get => string.IsNullOrEmpty(field) ? Name : field;
        set;
    }

    /// <summary>The analytics name unless another is given.</summary>
    [Designer]
    public string StepName
    {
        get => string.IsNullOrEmpty(field) ? AnalyticsName : field;
        set;
    }
}
