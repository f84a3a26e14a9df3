/*
 * Builds and fills one goal tile: Add lays out a well with a placeholder icon and an empty number,
 * and SetData later replaces both with the goal's own.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed class PreLevelPopupGoalUIElement : Component
{
    private const float IconSize = 124f;

    public UiImage IconImage { get; private set; } = null!;

    public UiText CountText { get; private set; } = null!;

    public static PreLevelPopupGoalUIElement Add(Transform row)
    {
        RectTransform well = row.AddWell(new Vector2(196f, 214f));
        UiImage icon = well.AddIcon("board/heart_red", IconSize, new Vector2(0f, 30f));
        UiText count = well.AddText("", TextLook.Number, new Vector2(0f, -66f), 170f);
        // The parts exist before the component, which receives them through this callback; SetData
        // depends on them.
        return well.SceneObject.AddComponent<PreLevelPopupGoalUIElement>(e =>
        {
            e.IconImage = icon;
            e.CountText = count;
        });
    }

    /// <param name="count">0 if it will only show in the level.</param>
    public void SetData(Sprite icon, int count)
    {
        LevelPopupParts.Fit(IconImage, icon, IconSize);
        // A count of 12 shows its digits, while 0 or less shows a question mark.
        CountText.Text = count > 0 ? LevelPopupParts.Digits(count) : "?";
    }
}
