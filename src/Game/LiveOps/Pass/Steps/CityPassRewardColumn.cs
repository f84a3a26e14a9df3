/*
 * Builds one half of a row and holds its parts. Add places the card left or right of the middle
 * and returns the parts; the row then wires the buttons and decides what is visible, so nothing
 * about the step or its claim is stored here.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>One half of a step's row. All of its card is the button that tells what it holds.</summary>
public sealed record CityPassRewardColumn(bool IsPremium, Button InfoButton, CityPassRewardItem Item, Button ClaimButton, UiImage Tick, UiImage InfoSign)
{
    /// <summary>From the middle of the row.</summary>
    public const float Distance = 312f;

    public static CityPassRewardColumn Add(Transform row, bool isPremium)
    {
        Vector2 place = new(isPremium ? Distance : -Distance, 0f);
        Transform card = row.AddImage(isPremium ? "ui/row_gold" : "ui/row", place, new Vector2(410f, 190f)).Transform;
        CityPassRewardItem item = CityPassRewardItem.Add(card.AddRect("Reward", new Vector2(0f, 6f), Vector2.Zero));
        Button claim = card.AddButton("Claim", Hue.Green, new Vector2(210f, 100f), new Vector2(76f, 4f));
        // The row switches this animator off while it scales the button itself.
        claim.AddAnimator("beckon", keepsState: true);
        UiImage sign = card.AddIcon("ui/round_blue", 58f, new Vector2(-185f, 75f));
        sign.Transform.AddIcon("ui/info", 36f, new Vector2(0f, 2f));
        return new CityPassRewardColumn(isPremium, card.AsButton(), item, claim, card.AddIcon("ui/check", 92f, new Vector2(170f, -58f)), sign);
    }
}
