using Tallbrook.Board.Model;

namespace Tallbrook.Board.Flow;

/// <summary>Teaches a power-up that is used on a cell.</summary>
public abstract class AimedPowerUpTutorial : PowerUpTutorialBase
{
    /// <summary>Where the hand points.</summary>
    public abstract SlotXY TargetCell { get; }

    /// <summary>Whether all the cells that it will hit lie in a window and can be tapped. Otherwise their items are only lifted.</summary>
    protected virtual bool OpensAllTargets => false;

    protected virtual IEnumerable<int> FindAdditionalTargets() => [];

    protected IEnumerable<int> GetRow() => AllSlots().Where(slot => slot / Session.Level.Width == TargetCell.Y);

    protected IEnumerable<int> GetColumn() => AllSlots().Where(slot => slot % Session.Level.Width == TargetCell.X);

    protected override void ShowHowToUse()
    {
        TutorialView.Show(ShowDarkOverlay);
        ShowSecondText();
        LiftButton();
        Button.HideAll();
        int target = SlotOf(TargetCell);
        int[] hit = [.. FindAdditionalTargets().Prepend(target).Distinct()];
        EnableSlots(OpensAllTargets ? hit : [target]);
        if (OpensAllTargets)
            HighlightSlots(hit, vertexOffset: 0f);
        else
            HighlightEach(hit);
        TutorialView.ShowHand().Position = Session.BoardViewManager.GetSlotWorldPosition(target);
        PlayHandAnimation();
    }
}
