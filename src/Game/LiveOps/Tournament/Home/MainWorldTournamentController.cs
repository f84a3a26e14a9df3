using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>Puts the tournament on the home screen, and is the step that once in a player's life makes a show of his first cups.</summary>
public sealed class MainWorldTournamentController : Component, IBlockSequence
{
    private const string FirstRewardGivenName = "Bool_FirstRewardGiven";

    private WorldTournamentButton m_button = null!;

    /// <summary>The steps that it joins.</summary>
    public Sequence Sequence { get; set; } = null!;

    /// <summary>Without it there is no show.</summary>
    public BoolVariable? FirstRewardGivenVariable { get; set; }

    public RewardAnimationSettings? AnimSettings { get; set; }

    public string RewardTapText { get; set; } = "Tap to Continue";

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <param name="column">Takes the button.</param>
    public static void Add(Transform root, Transform column, Sequence steps)
    {
        WorldTournamentButton button = WorldTournamentButton.Add(column);
        new SceneObject("Tournament", root).AddComponent<MainWorldTournamentController>(controller =>
        {
            controller.Sequence = steps;
            controller.m_button = button;
            controller.FirstRewardGivenVariable = Variable.Get<BoolVariable>(FirstRewardGivenName);
        });
        WorldTournamentView.Add(root);
        new SceneObject("Tournament result", root).AddComponent<WorldTournamentResultStep>();
        WorldTournamentInfoPopup.Add(root);
    }

    public static void TryRefreshButtonVisuals()
    {
        if (DI.TryResolve(out WorldTournamentButton? button))
            button!.RefreshVisuals();
    }

    public bool CheckIfApplicable() =>
        Tournament is { IsStartPopupShown: true, CurrentEvent: not null, IsRewardClaimed: false, CurrentStepIndex: 0, LastLevelSuccess: true }
        && !Tournament.IsCompleted();

    public bool CanExecuteSequence() => CheckIfApplicable();

    /// <summary>Only while the show is still to come; later tournaments begin without one.</summary>
    public bool WillExecuteBlockAction() => CheckIfApplicable() && FirstRewardGivenVariable is { Value: false };

    public void CollectAllSequenceRewards() => m_button.CollectAllSequenceRewards();

    public async Promise ExecuteSequenceAsync()
    {
        if (!WillExecuteBlockAction())
            return;
        FirstRewardGivenVariable!.Value = true;

        // The popup pays, so the ladder only moves on.
        List<Reward> rewards = [];
        (int cups, Tournament.LastEarnedCupCount) = (Tournament.LastEarnedCupCount, 0);
        DI.Resolve<WorldTournamentRewardBar>().CreditAtOnce(cups, () => rewards.AddRange(Tournament.TakeCurrentRewards()));
        if (rewards.Count == 0)
        {
            TryRefreshButtonVisuals();
            return;
        }

        RewardAnimationController popup = DI.Resolve<RewardAnimationController>();
        popup.OpenCupImage();
        await popup.StartRewardAnimation(rewards, AnimSettings, new() { TapToOpenOrContinueString = RewardTapText }, onCollectTap: TryRefreshButtonVisuals);
    }

    /// <summary>The button's step must come second, or it would leave no cups for this one.</summary>
    protected override void OnCreated()
    {
        FirstRewardGivenVariable ??= FindFirstRewardGiven();
        Sequence.AddChildRuntime(this);
        Sequence.AddChildRuntime(m_button);
    }

    private BoolVariable? FindFirstRewardGiven()
    {
        Log.Exception(new InvalidOperationException($"First Reward Given is null on Awake ({SceneObject.Name}, {SceneObject.InstanceId})"));
        if (Variable.TryGetValue(FirstRewardGivenName, out bool _))
            return Variable.Get<BoolVariable>(FirstRewardGivenName);
        Log.Exception(new InvalidOperationException("FirstRewardGiven is still null after Variable.Get"));
        return null;
    }
}
