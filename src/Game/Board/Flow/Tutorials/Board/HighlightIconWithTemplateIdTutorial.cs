/*
 * Puts an icon with a name on the screen in place of the usual picture and prefab, adds the text,
 * and leaves the bar's tutorial mode to the inherited start.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the card of a new item. One that the game doesn't know has no picture.</summary>
public sealed class HighlightIconWithTemplateIdTutorial : ItemTutorial
{
    [Designer]
    [SuppressMessage("Style", "IDE1006", Justification = "Levels store it under this name.")]
    public ItemTemplateId targetItemTemplateId { get; set; }

    [Designer]
    public string ItemName { get; set; } = "";

    [Designer]
    public float ItemNameTextFontSize { get; set; } = 144f;

    [Designer]
    public bool UseGoalIcon { get; set; }

    [Designer]
    public float IconScale { get; set; } = 1f;

    public override void Start()
    {
        TutorialView.Show(ShowDarkOverlay);
        Session.ItemDatabase.TryGetItemTemplate(targetItemTemplateId, out ItemTemplate? template);
        // Without a goal icon the plain one is used, even if UseGoalIcon is set; for an unknown
        // item the icon passed is null.
        TutorialView.ShowIconWithName((UseGoalIcon ? template?.GoalIcon : null) ?? template?.Icon, ItemName, IconScale, ItemNameTextFontSize);
        ShowText();
        TutorialView.DoTutorialBasicAnimation();
        base.Start();
    }
}
