/*
 * Builds the bar once, in code: a shelf, four canvases for the badges and five buttons in a row.
 * Add creates the view and lets Build make the shared canvases first, then AddElement for each
 * button. Each button gets a canvas of its own for disc, halo and icon, while its badges and its
 * number go into the shared ones. What is set here is only a start: PowerUpView.PrepareForSession
 * and PowerUpUIElement.Prepare later set icons, counts and the final order of the badge canvases.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Analytics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.PowerUps;

/// <content>What the bar is built of. Badges of a kind share a canvas, so that they are drawn together.</content>
public sealed partial class PowerUpView
{
    private const int ButtonCount = 5;
    private const float FirstButtonX = -455f;
    /// <summary>
    /// From middle to middle. The five buttons lie at x = -455, -275, -95, 85 and 265.
    /// </summary>
    private const float ButtonDistance = 180f;
    private const float ButtonY = 128f;
    private const float ButtonSize = 160f;
    private const float IconSize = 122f;

    /// <summary>
    /// From the middle of the button to its lower right. The first button lies at (-455, 128), so
    /// its badge is at (-399, 76).
    /// </summary>
    private static readonly Vector2 s_badgeOffset = new(56f, -52f);
    private static readonly Vector2 s_badgeSize = new(66f);

    /// <summary>By the buttons. The analytics know no kind for the last one.</summary>
    private static readonly AnalyticsToggleType[] s_toggleTypes =
    [
        AnalyticsToggleType.Powerup_Hammer, AnalyticsToggleType.Powerup_Train, AnalyticsToggleType.Powerup_Hydrant, AnalyticsToggleType.Powerup_Cauldron,
    ];

    /// <summary>Its right end is left to the settings.</summary>
    /// <param name="bottom">The middle of the view's lower edge.</param>
    internal static PowerUpView Add(Transform bottom)
    {
        RectTransform bar = bottom.AddRect("PowerUps", Vector2.Zero, Vector2.Zero);

        // It reaches below the view, because the bar overshoots when it slides in.
        bar.AddImage("hud/shelf", new Vector2(0f, 20f), new Vector2(Canvas.ReferenceWidth + 40f, 300f)).IsPointerTarget = false;
        return bar.SceneObject.AddComponent<PowerUpView>(view => view.Build(bar));
    }

    private static Canvas AddLayer(Transform parent, string name, int order) =>
        parent.AddRect(name, Vector2.Zero, Vector2.Zero).SceneObject.AddComponent<Canvas>(c => c.SortApart(SortingUtility.BoardEffect, order));

    private static UiImage AddBadge(Canvas layer, string sprite, Vector2 place)
    {
        UiImage badge = layer.Transform.AddImage(sprite, place + s_badgeOffset, s_badgeSize);
        // A click on the badge must not be caught by it, since the badge overlaps the disc that
        // carries the button.
        badge.IsPointerTarget = false;
        return badge;
    }

    private void Build(Transform bar)
    {
        // These must exist before AddElement, which fills them. The order 0 holds until
        // PrepareForSession raises them to 5, 10, 15 and 20, above the 2 of the buttons.
        m_buyIconCanvas = AddLayer(bar, "BuyIcons", 0);
        m_countIconCanvas = AddLayer(bar, "CountIcons", 0);
        m_countTextsCanvas = AddLayer(bar, "CountTexts", 0);
        m_lockImageCanvas = AddLayer(bar, "Locks", 0);
        m_elements = [.. Enumerable.Range(0, ButtonCount).Select(i => AddElement(bar, i))];
    }

    private PowerUpUIElement AddElement(Transform bar, int i)
    {
        Vector2 place = new(FirstButtonX + (i * ButtonDistance), ButtonY);
        Canvas own = AddLayer(bar, "PowerUp", 2);
        // The canvas itself is moved, so disc, halo and icon are placed around zero. The badges
        // are not its children and need the full place.
        own.SceneObject.RectTransform.AnchoredPosition = place;
        Canvas background = AddLayer(own.Transform, "Background", 1);
        // 272 wide against the 160 of the disc, so that it shows around the edge.
        UiImage halo = background.Transform.AddImage("hud/halo", Vector2.Zero, new Vector2(ButtonSize * 1.7f));
        halo.IsPointerTarget = false;
        UiImage disc = background.Transform.AddImage("hud/tool_button", Vector2.Zero, new Vector2(ButtonSize));
        // The sprite is the same for all buttons at first; Prepare puts in the icon of the
        // power-up.
        UiImage icon = own.Transform.AddImage("ui/hammer", new Vector2(0f, 4f), new Vector2(IconSize));
        icon.IsPointerTarget = false;
        Button button = disc.SceneObject.AddComponent<SoundingButton>();
        // The index is this method's parameter, so each button keeps its own.
        button.Clicked.Add(() => OnClickPowerUp(i));

        return own.SceneObject.AddComponent<PowerUpUIElement>(e =>
        {
            e.Button = button;
            e.IconImage = icon;
            e.BackgroundSortingGroup = background;
            e.AvailableIndicator = halo.SceneObject;
            // Four kinds for five buttons: index 4 gets null, and its SendSelectionAnalyticsEvent
            // then does nothing.
            e.ToggleConsumer = i < s_toggleTypes.Length ? button.ReportInLevel(s_toggleTypes[i]) : null;
            e.BuyObject = AddBadge(m_buyIconCanvas, "hud/buy", place).SceneObject;
            e.CountObject = AddBadge(m_countIconCanvas, "hud/count", place).SceneObject;
            e.CountText = m_countTextsCanvas.Transform.AddText("", TextLook.Label.Sized(34f), place + s_badgeOffset + new Vector2(0f, 2f), width: 50f);
            e.LockedImage = AddBadge(m_lockImageCanvas, "ui/lock", place);
        });
    }
}
