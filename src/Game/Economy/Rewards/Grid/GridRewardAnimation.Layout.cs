/*
 * Builds the popup of GridRewardAnimation and works out where its texts go for a number of rows.
 * Add registers the pools for rows and cells, then creates the canvas and fills the fields that
 * the other methods use without null checks. The places for one to three rows are worked out here
 * once, and SetTextPositions picks from them for each popup.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

public sealed partial class GridRewardAnimation
{
    private const int RowsAtFullSize = 3;

    public static GridRewardAnimation Add(Transform parent)
    {
        parent.AddPool(GridRewardLayoutContainer.Template);
        parent.AddPool(GridRewardItem.Template);
        Canvas canvas = parent.AddScreen("Reward grid", CanvasOrder.Rewards);
        Transform root = canvas.Transform;
        return canvas.SceneObject.AddComponent<GridRewardAnimation>(grid =>
        {
            grid.m_canvas = canvas;
            grid.m_backgroundImage = root.AddStage();
            grid.BackgroundAlpha = 1f;
            grid.m_layoutContainer = root.AddArea("Rows", new Padding(0f, 0f, 472f, 0f));
            grid.m_layoutContainer.SceneObject.AddComponent<VerticalLayoutGroup>(group => group.Alignment = Alignment.Center);

            grid.m_headerTextParent = root.AddRect("Header", Vector2.Zero, Vector2.Zero);
            grid.m_extraImage = grid.m_headerTextParent.AddIcon("ui/key", 240f, new Vector2(0f, 190f));
            grid.m_headerTexts = [grid.m_headerTextParent.AddRibbon("", Hue.Violet, width: 940f)];
            grid.m_infoText = root.AddRect("Info", Vector2.Zero, Vector2.Zero).AddText("", TextLook.Label, width: PopupKit.Width);
            grid.m_tapToClaimText = TapToContinue.Add(root, "Tap to claim", new Vector2(0f, -790f)).Transform;

            grid.m_rewardTextPositionData =
                [.. Enumerable.Range(1, RowsAtFullSize).Select(rows => new KeyValue<int, RewardTextPositionData>(rows, GetTextPlaces(rows)))];
            // Used for more than three rows. GetGridScale shrinks those to the height of 3.6 full
            // rows, so one place fits them all: four rows are scaled by 3.6 / 4 = 0.9.
            grid.m_defaultRewardTextPositionData = GetTextPlaces(RowsAtFullSize + 0.6f);
        });
    }

    /// <summary>Even all kinds of reward at once fit between the texts.</summary>
    private static float GetGridScale(int rowCount) => Math.Min(1f, (RowsAtFullSize + 0.6f) / rowCount);

    private static RewardTextPositionData GetTextPlaces(float rows)
    {
        // Half the grid's height, less 100. Three rows give 3 * 300 / 2 - 100 = 350, which puts
        // the header at 590 and the info text at 430.
        float top = (rows * GridRewardLayoutContainer.Height / 2f) - 100f;
        return new RewardTextPositionData(new Vector2(0f, top + 240f), new Vector2(0f, top + 80f));
    }
}
