/*
 * Builds the panel of the level explorer in code: a hidden screen with a column of controls for
 * each digit, three buttons and the list of manifests. Add creates the widgets and hands them to
 * the manager, whose other half subscribes to them in OnCreated, so each must be set in this
 * callback.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.App.Admin;

public sealed partial class LevelExplorationManager
{
    private const float DigitDistance = 190f;

    public static LevelExplorationManager Add(SceneObject owner, Button toggler, int digitCount = 3)
    {
        Canvas screen = owner.Transform.Parent.AddScreen("Level exploration", CanvasOrder.Tools, isActive: false);
        screen.Transform.AddFill(Kit.Dim);
        RectTransform frame = screen.Transform.AddFrame(new Vector2(PopupKit.Width, 1060f));
        frame.AddRibbon("Any level", place: new Vector2(0f, 514f));
        frame.AddCloseButton(new Vector2((PopupKit.Width / 2f) - 40f, 490f)).Clicked.Add(() => screen.SceneObject.SetActive(false));
        return owner.AddComponent<LevelExplorationManager>(manager =>
        {
            manager.PanelTogglerButton = toggler;
            manager.Panel = screen.SceneObject;
            // Centres the columns around zero: three digits stand at -190, 0 and 190, two at -95
            // and 95.
            for (int i = 0; i < digitCount; i++)
                manager.AddDigit(frame, (i - ((digitCount - 1) / 2f)) * DigitDistance);
            manager.PrevLevelButton = frame.AddButton("Previous", Hue.Blue, Kit.SmallButton, new Vector2(-280f, -360f));
            manager.PlayButton = frame.AddButton("Play", Hue.Green, Kit.SmallButton, new Vector2(0f, -360f));
            manager.NextLevelButton = frame.AddButton("Next", Hue.Blue, Kit.SmallButton, new Vector2(280f, -360f));
            // Comes last because its list unfolds downwards over the digits and buttons, and
            // covers only what was added before it.
            manager.ManifestsDropdown = Dropdown.Add(frame, PopupKit.InnerWidth, new Vector2(0f, 320f));
        });
    }

    /// <summary>
    /// Adds one entry to each of the three lists, so that an index means the same digit in all of
    /// them. Call it from the highest digit to the lowest.
    /// </summary>
    private void AddDigit(Transform frame, float x)
    {
        Vector2 step = Kit.SmallButton with { X = 160f };
        UpButtons.Add(frame.AddButton("+", Hue.Blue, step, new Vector2(x, 150f)));
        DigitTexts.Add(frame.AddWell(new Vector2(160f, 190f), new Vector2(x, -10f)).AddText("0", TextLook.Number.Sized(130f)));
        DownButtons.Add(frame.AddButton("-", Hue.Blue, step, new Vector2(x, -170f)));
    }
}
