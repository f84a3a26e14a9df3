/*
 * Explains the rules of the league in three lines with icons; CaptainsLeagueView enters the UI
 * state of the same name from its info button.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

public sealed class CaptainsLeagueInfoPopup : EventInfoPopup
{
    internal static CaptainsLeagueInfoPopup Add(Transform parent) => Add<CaptainsLeagueInfoPopup>(
        parent, "CaptainsLeagueInfo", "Captains League",
        ("ui/helm", "Every level that you win earns a wheel."),
        ("ui/rank_1", "Collect more wheels than the other captains."),
        ("rewards/gift_violet", "The best win a prize, and the next league begins."));
}
