using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.Composite;

/// <summary>
/// For the kinds whose items of one chain are one group, wherever they stand. A hit takes an item out and leaves a placeholder, and
/// the cells open together when the last item is out.
/// </summary>
/// <inheritdoc/>
[Before<StaticSpriteGraphicController>("which takes all renderers back into their pool, lent or not")]
public abstract class SlotGroupController<T, TGroup> : CompositeItemController<T>, IObstacleHoldings
    where T : SlotGroupController<T, TGroup>
    where TGroup : ChainGroup
{
    private readonly List<Item> m_items = [];

    /// <summary>Played in each cell of a group that goes.</summary>
    [Designer]
    private ParticleSystemReference? m_boxParticle;

    /// <summary>Keeps the cell of a taken item shut.</summary>
    [Designer]
    private ItemTemplate m_placeholderTemplate = null!;

    /// <summary>Played when a group goes.</summary>
    [Designer]
    private AudioClip? m_destroyAudioClip;

    public int GraphicCount => Groups.Sum(static group => group.GraphicCount);

    protected List<TGroup> Groups { get; } = [];

    protected bool HasItems => m_items.Count > 0;

    public override void InitItem(Item item) => m_items.Add(item);

    /// <summary>Items that came after the start belong to none.</summary>
    public bool TryFindGroup(Item item, [NotNullWhen(true)] out TGroup? group) => (group = FindGroup(item.Address.Slot)) is not null;

    public virtual bool HoldsCellFlags(int slot) => false;

    public sealed override void HandleDamage(Item item)
    {
        if (TryFindGroup(item, out TGroup? group) && Session.ReportHit(item))
            TakeOut(item, group);
    }

    protected TGroup? FindGroup(int slot)
    {
        foreach (TGroup group in Groups)
        {
            if (group.SlotToItemMap.ContainsKey(slot))
                return group;
        }

        return null;
    }

    protected void InitializeGroups()
    {
        foreach (IGrouping<int, Item> items in m_items.GroupBy(static item => item.Chain))
        {
            TGroup group = CreateGroup(items.First());
            Groups.Add(group);
            foreach (Item item in items)
                group.AddItem(item);
        }
    }

    protected abstract TGroup CreateGroup(Item first);

    /// <summary>The hit has been reported.</summary>
    protected abstract void TakeOut(Item item, TGroup group);

    /// <summary>The item doesn't count for its goal by this.</summary>
    /// <returns>Its graphic, which is drawn before the others and is the caller's from now on.</returns>
    protected GraphicHandle ReplaceByPlaceholder(Item item, TGroup group)
    {
        ItemAddress address = item.Address;
        if (Session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic))
            Session.GraphicManager.BringToFront(graphic);
        else
            EngineLog.Error($"No graphic handle found for item: {item}");
        Session.ItemManager.DestroyItem(item, isInternal: true);
        group.AddPlaceHolder(Session.ItemManager.CreateItem(m_placeholderTemplate, address, isInternal: true));
        return graphic;
    }

    /// <summary>Of the chain's goal, or of the first one if it has none.</summary>
    protected Vector3 GetGoalPosition(int chain) =>
        Session.WinConditionManager.GoalViewManager.GetPosition(Session.WinConditionManager.GetItemIndex(chain)) with { Z = 0f };

    protected void PlayBurst(TGroup group)
    {
        foreach (int slot in group.Slots)
            Session.PlayEffect(m_boxParticle, Session.BoardViewManager.GetSlotWorldPosition(slot));
        Session.AudioManager.QueueAudio(m_destroyAudioClip);
    }

    /// <summary>Opens the group's cells.</summary>
    protected void Remove(TGroup group)
    {
        if (!Groups.Remove(group))
            return;
        group.ReleaseLook();
        group.Dispose();
    }

    /// <summary>The items stay: destroyed, they would count for their goals.</summary>
    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        for (int i = Groups.Count - 1; i >= 0; i--)
            Groups[i].ReleaseLook();
        Groups.Clear();
        m_items.Clear();
    }
}
