using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Cells with items of one template that are drawn and hit as one.</summary>
/// <param name="index">Its place among the session's groups.</param>
public sealed class CompositeGroup(int index, ItemTemplate template, CompositeItemData data, bool[] mask)
{
    public int Index => index;

    public ItemTemplate Template => template;

    /// <summary>The record of its first item.</summary>
    public CompositeItemData Data => data;

    /// <summary>By the board's cells: which are its own and still stand.</summary>
    public bool[] Mask { get; set; } = mask;

    /// <summary>By the board's cells: where a bear still sits in the box.</summary>
    public bool[] HealthMask { get; } = new bool[mask.Length];

    /// <summary>Its area.</summary>
    public GraphicHandle GHandle { get; set; }

    /// <summary>The bears by the ids of their cells' items. Those that have left stay here, unseen.</summary>
    public OrderedDictionary<int, GraphicHandle> GHandles { get; } = [];

    /// <summary>What keeps the cells of the bears that have left shut.</summary>
    public List<Item> ReferenceItems { get; } = [];

    public List<TweenHandle> TweenHandles { get; } = [];

    /// <summary>Nothing is left of it.</summary>
    public bool IsUsed { get; set; }

    public bool IsDisposed { get; set; }

    /// <summary>Those of the mask, from the lowest on.</summary>
    public int[] Cells => [.. Enumerable.Range(0, Mask.Length).Where(cell => Mask[cell])];

    public int GetMaskSize() => Mask.AsSpan().Count(true);

    public int GetHealthMaskSize() => HealthMask.AsSpan().Count(true);
}
