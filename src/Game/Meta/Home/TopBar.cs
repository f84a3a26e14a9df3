/*
 * Builds the row of counters and buttons above the town. Add makes one rect at the top, fills it
 * with pills and buttons, and attaches the TopBar component last, so that it can be handed the
 * finished pills. Gold and tickets are bound to variables of the inventory, while lives get their
 * text from LivesTextView and shields from ShieldRow. The sliding is inherited from
 * TopBarAnimator, for which Add only sets the two positions.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Screens;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>The player's counters above the town.</summary>
public sealed class TopBar : TopBarAnimator
{
    private const float RowY = -72f;

    /// <summary>Each icon has an <see cref="IconAnimator"/> on its object.</summary>
    public Pill Gold { get; private set; } = null!;

    /// <inheritdoc cref="Gold"/>
    public Pill Lives { get; private set; } = null!;

    /// <inheritdoc cref="Gold"/>
    public Pill Tickets { get; private set; } = null!;

    /// <summary>Its text is hidden; a row of shields shows the number.</summary>
    public Pill Shields { get; private set; } = null!;

    internal static TopBar Add(Transform parent)
    {
        RectTransform rect = parent.AddRect("Top bar", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 0f)).Pin(Alignment.Top);
        Pill gold = rect.AddPill("ui/coin", UserInventory.Default.GoldVariable, new Vector2(-216f, RowY), hasPlus: true);
        gold.Rect.AsButton().Clicked.Add(() => EventManager.Global.SendEvent(new NavigationPageChangeRequest(MainMenuPageController.ShopPage)));

        Pill lives = rect.AddPill("ui/life", place: new Vector2(88f, RowY), width: 250f, hasPlus: true);
        // The pill was given no variable, so this view needs its text. Plus is non-null here
        // because the pill was made with hasPlus.
        LivesTextView.Add(lives.Icon, lives.Text, lives.Plus!.SceneObject);
        lives.Rect.AsButton();
        lives.Rect.SceneObject.AddComponent<LivesViewButton>();

        Pill tickets = rect.AddPill("ui/ticket", UserInventory.Default.TicketVariable, new Vector2(341f, RowY), width: 180f);
        tickets.Rect.AsButton().SceneObject.AddComponent<UIStateTriggerButton>(b => b.State = PopupKit.FindState(EarnStarsPopup.StateName));
        rect.AddRoundButton("ui/gear", place: new Vector2(495f, RowY - 2f))
            .SceneObject.AddComponent<UIStateTriggerButton>(b => b.State = PopupKit.FindState("SettingsPopup"));

        OpenEditProfileButton.Add(rect, new Vector2(-469f, -94f));
        Pill shields = ShieldRow.Add(rect, new Vector2(-373f, -162f));
        SaveWarning.Add(rect, new Vector2(200f, -162f));
        foreach (Pill pill in (Pill[])[gold, lives, tickets, shields])
            IconAnimator.Add(pill.Icon);
        return rect.SceneObject.AddComponent<TopBar>(b =>
        {
            b.Gold = gold;
            b.Lives = lives;
            b.Tickets = tickets;
            b.Shields = shields;
            b.VisiblePosition = 0f;
            // Replaces the 896 of the base constructor. Both positions hold only while
            // UseRectHeight stays false: this rect has height 0, so Animate would otherwise
            // compute 232 and 0.
            b.HiddenPosition = 480f;
        });
    }
}
