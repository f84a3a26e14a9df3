using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.Ui;

/// <summary>What plays whenever the home screen comes into view.</summary>
public static class HomeSequence
{
    /// <summary>Steps add themselves when they are created, and play in that order.</summary>
    public static Sequence Steps => EngineHost.Current.Assets.Get<Sequence>("sequences/main");
}
