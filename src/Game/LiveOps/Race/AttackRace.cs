using Tallbrook.App;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Screens;

namespace Tallbrook.LiveOps;

/// <summary>Puts the race on the home screen.</summary>
public static class AttackRace
{
    public static void Add(Transform root, HomeLayout home)
    {
        AttackRaceManager.Add(root);
        root.AddKeptPool(AttackRaceEntry.Template);
        AttackRaceView.Add(root);
        AttackRaceStartPopup.Add(root, MainSequenceManager.Steps);
        EventInfoPopup.Add(
            root,
            "AttackRaceInfoPopup",
            "Attack Race",
            ("ui/attack", "Win levels to earn attacks"),
            ("race/boat_own", "Each hit that no shield stops sails your boat on"),
            ("rewards/gift_violet", "The first three to finish win a prize"));
        AttackRaceButton.Add(home.LeftColumn);
    }
}
