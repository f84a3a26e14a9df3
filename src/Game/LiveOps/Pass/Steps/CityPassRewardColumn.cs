using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>One half of a step's row. All of its card is the button that tells what it holds.</summary>
public sealed record CityPassRewardColumn(bool IsPremium, Button InfoButton, CityPassRewardItem Item, Button ClaimButton, UiImage Tick)
{
    public static CityPassRewardColumn Add(Transform row, bool isPremium)
    {
        Transform card = row.AddImage(isPremium ? "ui/row_gold" : "ui/row", new Vector2(isPremium ? 295f : -295f, 0f), new Vector2(440f, 210f)).Transform;
        return new CityPassRewardColumn(
            isPremium,
            card.AsButton(),
            CityPassRewardItem.Add(card, new Vector2(-110f, 18f)),
            card.AddButton("Claim", Hue.Green, new Vector2(220f, 104f), new Vector2(92f, 4f)),
            card.AddIcon("ui/check", 110f, new Vector2(92f, 4f)));
    }
}
