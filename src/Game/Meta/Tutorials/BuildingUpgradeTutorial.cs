/*
 * Guides the player through raising buildings from level 0 to level 1: BeginTutorialAsync blocks
 * the screen and leaves the cards to the base class, which FindWork supplies with a price and
 * Finish with the result.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Meta;

/// <summary>Lets the player put up his first buildings.</summary>
public sealed class BuildingUpgradeTutorial : UpgradeViewTutorialBase
{
    [Designer]
    private TutorialText m_buildStep1Text = new("It's time to help me\n<color=#EA0000>build my City!</color>", Vector2.Zero);

    public override MetaTutorialType TutorialType => MetaTutorialType.Upgrade;

    public override IEnumerator BeginTutorialAsync()
    {
        Manager.IsTutorialActive = true;
        Manager.ShowEmpty();
        yield return null;
        // Must follow ShowEmpty, whose Hide puts the box back to its default size.
        Manager.SetInfoBoxSize(new Vector2(605f, 250f));
        yield return LeadIntoView(m_buildStep1Text, showLion: true);
        yield return LeadThroughCards();
        View.ShowAll();
        Manager.Hide();
        EndTutorial(sendEvent: true);
    }

    protected override int? FindWork(Building building) => building.Level == 0 ? building.UpgradeActivity.GetUpgradePrice() : null;

    protected override void Finish(BuildingDataSource building) => building.SetLevel(1);
}
