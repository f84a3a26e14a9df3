using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui.Events;

namespace Tallbrook.Ui;

/// <summary>What plays whenever the home screen comes into view.</summary>
public static class HomeSequence
{
    /// <summary>Steps add themselves when they are created, and play in that order.</summary>
    public static Sequence Steps => EngineHost.Current.Assets.Get<Sequence>("sequences/main");

    /// <summary>Plays what has fallen due while the player was at home, like the result of a race that his attack has won.</summary>
    public static void GoOn() => EventManager.Global.SendEvent(new SequenceStateChangeRequest(isCancel: false));
}
