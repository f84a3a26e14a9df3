/*
 * Builds the tournament's help popup by giving the shared EventInfoPopup a name, a title and three
 * pairs of picture and text that explain the rules.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed class WorldTournamentInfoPopup : EventInfoPopup
{
    internal static WorldTournamentInfoPopup Add(Transform parent) => Add<WorldTournamentInfoPopup>(
        parent, "WorldTournamentInfo", "World Tournament",
        ("tournament/cup", "Win levels to collect cups. Hard levels bring more!"),
        ("rewards/gift_blue", "Fill the steps for rewards."),
        ("rewards/gift_violet", "Finish among the best to win a prize."));
}
