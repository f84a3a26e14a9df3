using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The step at home that opens the result when a tournament is over, once for each in a run of the game. Unseen, it would bar all later tournaments.</summary>
public sealed class WorldTournamentResultStep : Component, IBlockSequence
{
    /// <summary>When the tournament began whose result was shown last.</summary>
    private string m_shown = "";

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    public bool CanExecuteSequence() =>
        Tournament.IsCompleted() && !Tournament.IsRewardClaimed && WorldTournamentUtility.CanShowTournamentView() && Tournament.EventStartTimeString != m_shown;

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    /// <summary>The prize waits until the player has seen his rank.</summary>
    public void CollectAllSequenceRewards()
    {
    }

    public async Promise ExecuteSequenceAsync()
    {
        m_shown = Tournament.EventStartTimeString;
        using ScreenHold hold = new ScreenHold().UnblockInput();
        WorldTournamentView view = DI.Resolve<WorldTournamentView>();
        await view.Show();
        await Promise.WaitUntil(() => !view.Exists() || !(view.SceneObject.ActiveSelf || RewardAnimationController.IsUp));
    }

    protected override void OnCreated() => HomeSequence.Steps.AddChildRuntime(this);
}
