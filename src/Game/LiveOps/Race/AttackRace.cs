/*
 * Sets up the race in one go: the manager is added first, the result step is handed the start
 * popup it needs, and only the button goes into the home screen's column.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Meta;

namespace Tallbrook.LiveOps;

/// <summary>Puts the race on the home screen.</summary>
public static class AttackRace
{
    public static void Add(Transform root, HomeLayout home)
    {
        AttackRaceManager.Add(root);
        root.AddKeptPool(AttackRaceEntry.Template);
        AttackRaceView.Add(root);
        AttackRaceResultStep.Add(root, AttackRaceStartPopup.Add(root));
        AttackRaceInfoPopup.Add(root);
        AttackRaceButton.Add(home.LeftColumn);
    }
}
