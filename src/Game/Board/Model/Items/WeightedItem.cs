using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>One of several items to choose from; the weight is its share of the draws.</summary>
[Designer]
public record struct WeightedItem(ItemTemplateId ItemId, float Weight)
{
    private const float Tolerance = 0.0001f;

    /// <param name="random">The draw, from 0 to 1.</param>
    /// <exception cref="InvalidOperationException">There is nothing to choose from.</exception>
    public static WeightedItem SelectFrom(ReadOnlySpan<WeightedItem> items, float random)
    {
        float sum = 0f;
        foreach (WeightedItem item in items)
            sum += item.Weight;
        float left = (sum - Tolerance) * random;
        foreach (WeightedItem item in items)
        {
            left -= item.Weight;
            if (left <= Tolerance)
                return item;
        }

        throw new InvalidOperationException($"Could not select weighted item from {items.Length} items.");
    }
}
