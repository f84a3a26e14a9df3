using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>
/// The step at home that opens the leaderboard of an event that is decided, once for each in a run of the game. Unseen, it
/// would bar all later ones.
/// </summary>
/// <typeparam name="TView">The leaderboard.</typeparam>
public abstract class ResultStep<TView> : Component, IBlockSequence
    where TView : TournamentView<TView>
{
    /// <summary>When the event began whose result was shown last.</summary>
    private string m_shown = "";

    protected abstract bool HasResult { get; }

    protected abstract string EventStart { get; }

    /// <summary>Whether something that the leaderboard has led to is on the screen.</summary>
    protected virtual bool IsFollowedUp => RewardAnimationController.IsUp;

    public bool CanExecuteSequence() => HasResult && EventStart != m_shown;

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    /// <summary>The prize waits until the player has seen his rank.</summary>
    public void CollectAllSequenceRewards()
    {
    }

    public async Promise ExecuteSequenceAsync()
    {
        // What the last level or raid has brought would land unseen. Meanwhile home may close, or the event end.
        await EventIconCollectAnimation.WaitForLandings();
        if (!IsRunning || !CanExecuteSequence())
            return;
        m_shown = EventStart;
        using ScreenHold hold = new ScreenHold().UnblockInput();
        TView view = DI.Resolve<TView>();
        await view.Show();
        await Promise.WaitUntil(() => !view.Exists() || !(view.SceneObject.ActiveSelf || IsFollowedUp));
    }

    protected override void OnCreated() => HomeSequence.Steps.AddChildRuntime(this);
}
