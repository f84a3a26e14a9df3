/*
 * Lays out the streak's panel: texts above, a row of chests in the middle and a progress bar
 * below. Each chest shares its x with its glitter and its numbered mark on the bar. Add fills the
 * panel's fields in the callback of AddComponent, and their arrays are all indexed by chest.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

public sealed partial class WinStreakUIController
{
    public static readonly Vector2 Size = new(PopupKit.InnerWidth, 300f);

    public static WinStreakUIController Add(Transform parent, WinStreakChestContext context, Vector2 place = default)
    {
        const float BarWidth = 780f;
        const float BarY = -104f;
        RectTransform well = parent.AddWell(Size, place);
        well.SceneObject.Name = "Win streak";
        return well.SceneObject.AddComponent<WinStreakUIController>(panel =>
        {
            panel.m_context = context;
            // Centres each chest in an equal share of the bar. With three chests, the first lies
            // at (0.5 / 3 - 0.5) * 780 = -260, the others at 0 and 260.
            float[] xs = [.. Enumerable.Range(0, ChestCount).Select(i => (((i + 0.5f) / ChestCount) - 0.5f) * BarWidth)];

            // First, so that it stays behind the title
            panel.m_visualBgVfxSets = [.. xs.Select(x => well.AddParticles("rewards/glitter", new Vector2(x, 10f)))];
            // Both texts lie here and start out empty; they would overlap if both were filled.
            Vector2 titlePlace = new(0f, 114f);
            panel.m_titleText = well.AddText("", TextLook.Heading.Sized(42f), titlePlace, BarWidth);
            panel.m_unlockInfoText = well.AddText("", TextLook.Heading.Sized(42f), titlePlace, BarWidth);
            panel.m_progressBar = well.AddProgressBar(BarWidth, new Vector2(0f, BarY), hasText: false, height: 44f);
            panel.m_visualLevels = [.. xs.Select((x, i) =>
                WinStreakVisualLevel.Add(well, i, panel.m_rewardCollection.GetStep(i), isInUi: true, new Vector2(x, -4f)))];
            panel.m_reachedMarks = [.. xs.Select((x, i) => AddMark(well, i + 1, new Vector2(x, BarY)))];
        });
    }

    /// <returns>The green face that covers the grey one.</returns>
    private static SceneObject AddMark(Transform parent, int number, Vector2 place)
    {
        Transform grey = parent.AddIcon("ui/badge_grey", 60f, place).Transform;
        SceneObject green = grey.AddIcon("ui/badge_green", 60f).SceneObject;
        // Added after the green face to lie over it, and to the grey one so that it stays when the
        // green is hidden.
        grey.AddText($"{number}", TextLook.Label.Sized(34f), new Vector2(0f, 2f));
        return green;
    }
}
