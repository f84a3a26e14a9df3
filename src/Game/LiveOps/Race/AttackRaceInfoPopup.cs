/*
 * Hands the shared popup its title and three rows of picture and text; the last row states the
 * number in AttackRaceManager.PaidRanks, so the two must change together.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Explains the race.</summary>
public sealed class AttackRaceInfoPopup : EventInfoPopup
{
    public static AttackRaceInfoPopup Add(Transform parent) => Add<AttackRaceInfoPopup>(
        parent,
        "AttackRaceInfoPopup",
        "Attack Race",
        ("ui/attack", "Win levels to earn attacks."),
        ("race/boat_own", "Every hit drives your boat on by one step."),
        ("rewards/gift_violet", "The first three to finish win a prize."));
}
