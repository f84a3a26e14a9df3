/*
 * Builds the panel with its cards and the ticket counter, and flies tickets from the counter to a
 * building when its card is paid. Add places the parts first, then derives the slide animations
 * from their resting places, and switches the root on last. That order matters, because the view's
 * OnCreated hooks into the buttons and the animation group made here.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class UpgradeProgressView
{
    /// <summary>
    /// SetupBuildingInteractionButtons takes one building for each card, so an area must bring at
    /// least this many.
    /// </summary>
    private const int ButtonCount = 5;
    private const float ButtonSpacing = 210f;
    private const float PanelHeight = 500f;
    private const int FlyingTickets = 6;

    private AnimationGroup m_animationGroup = null!;
    private CanvasGroup m_group = null!;
    private UiText m_cityNameText = null!;
    private SceneObject m_nameRibbon = null!;
    private Button m_exitButton = null!;
    private Button m_infoButton = null!;
    private Transform m_ticketIcon = null!;

    [PublicAPI]
    public Button ExitButton => m_exitButton;

    internal static UpgradeProgressView Add(Transform parent)
    {
        PoolTemplate step = BuildingStepIndicator.CreateTemplate();
        parent.AddKeptPool(step, maxCapacity: 30);
        Canvas canvas = parent.AddScreen("Upgrade", CanvasOrder.Bars + 10, isActive: false);
        SceneObject root = canvas.SceneObject;
        UpgradeProgressView view = root.AddComponent<UpgradeProgressView>();
        view.m_group = root.AddComponent<CanvasGroup>();
        RectTransform panel = view.AddPanel(step);
        RectTransform top = canvas.Transform.AddRect("Top", Vector2.Zero, Vector2.Zero).Pin(Alignment.TopLeft);
        Pill tickets = top.AddPill("ui/ticket", UserInventory.Default.TicketVariable, new Vector2(190f, 0f));
        tickets.Rect.SceneObject.AddComponent<TicketCurrencyViewAnimator>();
        view.m_ticketIcon = tickets.Icon.Transform;
        // The panel leaves downwards by 640 and the ticket counter upwards by 200.
        AnimationBase[] slides = [Slide(panel, -PanelHeight - 140f), Slide(top, 200f)];
        view.m_animationGroup = root.AddComponent<AnimationGroup>(g => (g.TargetCanvas, g.Animations) = (canvas, slides));
        // Only now are all fields set that OnCreated reads. OnStart switches the root off again,
        // since IsActive is still false.
        root.SetActive(true);
        return view;

        // Reads the part's present position as its resting place, so the part must be pinned and
        // placed before the call.
        AnimationBase Slide(RectTransform part, float away) => root.AddComponent<AnchoredPositionAnimation>(a =>
        {
            a.Target = part;
            a.SetIn(part.AnchoredPosition, 0.4f, JTEase.OutBack);
            a.SetOut(part.AnchoredPosition + new Vector2(0f, away), 0.25f, JTEase.InQuad);
        });
    }

    private RectTransform AddPanel(PoolTemplate step)
    {
        // The frame's foot lies below the view, also while the panel overshoots.
        RectTransform panel = Transform.AddFrame(new Vector2(Canvas.ReferenceWidth + 30f, 2f * PanelHeight)).Pin(Alignment.Bottom);
        m_cityNameText = panel.AddRibbon("", Hue.Blue, new Vector2(0f, 488f));
        // The text sits inside the ribbon, and ShowOnly has to hide both.
        m_nameRibbon = m_cityNameText.Transform.Parent!.SceneObject;
        m_infoButton = panel.AddRoundButton("ui/info", place: new Vector2(-478f, 480f));
        m_exitButton = panel.AddCloseButton(new Vector2(478f, 480f));
        for (int i = 0; i < ButtonCount; i++)
        {
            // The integer half of 5 is 2, so the cards stand at -420, -210, 0, 210 and 420,
            // centred on the panel.
            BuildingInteractionButton button = BuildingInteractionButton.Add(panel, new Vector2((i - (ButtonCount / 2)) * ButtonSpacing, 200f), step);
            button.Paid += FlyTickets;
            BuildingInteractionButtons.Add(button);
        }

        return panel;
    }

    private void FlyTickets(Building building)
    {
        Kit.Play("ui/coin");
        // Tickets start 0.06 seconds apart: the sixth leaves after 0.3 and lands after 0.75.
        for (int i = 0; i < FlyingTickets; i++)
            FlyTicket(building.BombTargetPositionIndicator.Position, delay: i * 0.06f).Forget();
    }

    private async Promise FlyTicket(Vector3 target, float delay)
    {
        const float Seconds = 0.45f;
        await Promise.Wait(delay);
        UiImage ticket = Transform.AddIcon("ui/ticket", 96f);
        // Otherwise a ticket in flight could catch presses meant for what lies below it.
        ticket.IsPointerTarget = false;
        ticket.Transform.Position = m_ticketIcon.Position;
        ticket.Transform.JTLocalEuler(new Vector3(0f, 0f, -160f), Seconds);
        // Keeps the depth of the ticket icon, so the ticket moves across the screen's plane and
        // not into the scene towards the building.
        await ticket.Transform.JTMove(target with { Z = m_ticketIcon.Position.Z }, Seconds, JTEase.InQuad);
        ticket.SceneObject.Destroy();
    }
}
