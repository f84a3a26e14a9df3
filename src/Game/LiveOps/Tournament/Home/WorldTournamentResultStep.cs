namespace Tallbrook.LiveOps;

/// <summary>Shows the player his rank when a tournament is over.</summary>
public sealed class WorldTournamentResultStep : ResultStep<WorldTournamentView>
{
    protected override bool HasResult => Tournament.IsCompleted() && !Tournament.IsRewardClaimed && WorldTournamentUtility.CanShowTournamentView();

    protected override string EventStart => Tournament.EventStartTimeString;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;
}
