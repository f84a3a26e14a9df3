using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>What falls into the board, and in which order.</content>
public sealed partial class SpawnManager : IDebugGridSource
{
    private const int MaxChainLevel = 6;

    private readonly HashSet<Tile> m_reportedTiles = [];

    /// <summary>Fall once the level is won and moves are left.</summary>
    [Designer]
    private List<ChainId> m_afterMatchChains = [];

    /// <summary>Whether items that can be matched stop falling, too, when their goal is met.</summary>
    [Designer]
    private bool m_enableRemoveMergeItemGoalsFromSpawn;

    private SpawnQueue[] m_queues = [];

    /// <summary>Null for slots that nothing falls into.</summary>
    private SpawnQueue?[] m_queueOfSlot = [];

    /// <summary>Copies of the level's groups, which shrink when goals are met.</summary>
    private List<WeightedItem>[] m_tileGroups = [];

    /// <summary>The slots that items fall into, in ascending order.</summary>
    [PublicAPI]
    public IEnumerable<int> SpawnSlots => m_queueOfSlot.OfType<SpawnQueue>().Select(static queue => queue.Slot);

    private IEnumerable<Tile> Tiles => m_queues.SelectMany(static queue => queue.Steps).Select(static step => step.Tile);

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        m_tileGroups = [.. (Session.Level.TileGroups ?? []).Select(static group => group.Items.ToList())];
        PrepareQueues(static (slot, steps) => new SpawnQueue(slot, steps));
    }

    public void OnEventReceived(ref GoalRequiredCountReachedEvent evt)
    {
        if (!IsMatchable(evt.ChainId))
            RemoveChainFromSpawns(evt.ChainId);
    }

    public void OnEventReceived(ref GoalCompletedEvent evt)
    {
        if (m_enableRemoveMergeItemGoalsFromSpawn && IsMatchable(evt.ChainId))
            RemoveChainFromSpawns(evt.ChainId);
    }

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt)
    {
        // The board should come to rest soon.
        OverrideEasiness = true;
        OverrideEasinessValue = 0f;
        List<WeightedItem> group = [.. m_afterMatchChains.Select(
            chain => new WeightedItem(new ItemTemplateId(Session.ItemDatabase.GetFirstOfChain(chain).Guid), 1f))];
        m_tileGroups = [.. Enumerable.Repeat(group, Math.Max(m_tileGroups.Length, 1))];
        PrepareQueues(static (slot, _) => new SpawnQueue(slot, new SpawnQueueItem(new Tile(IsGroup: true, Id: 0), Count: -1)));
    }

    /// <summary>Nothing of the chain falls into the board any more.</summary>
    public void RemoveChainFromSpawns(int chainId)
    {
        for (int level = 1; level <= MaxChainLevel; level++)
        {
            if (Session.ItemDatabase.TryGetLevelOfChain(chainId, level, out ItemTemplate? template))
                RemoveTemplateFromSpawns(template.Guid);
        }
    }

    public void RemoveTemplateFromSpawns(int id)
    {
        foreach (List<WeightedItem> group in m_tileGroups)
            group.RemoveAll(item => item.ItemId == id);
        foreach (SpawnQueue queue in m_queues)
            queue.Remove(tile => tile.IsGroup ? tile.Id < m_tileGroups.Length && m_tileGroups[tile.Id].Count == 0 : tile.Id == id);
    }

    public bool HasGroupTile() => Tiles.Any(static tile => tile.IsGroup);

    /// <summary>What is left of one of the level's groups.</summary>
    [PublicAPI]
    public IReadOnlyList<WeightedItem> GetTileGroup(int index) => m_tileGroups[index];

    /// <summary>1 for each slot that items fall into, 0 for the others.</summary>
    [PublicAPI]
    public byte[] GetPersistentSpawnMask() => Array.ConvertAll(m_queueOfSlot, static queue => queue is null ? (byte)0 : (byte)1);

    /// <summary>The chains that can still fall: those of the groups if any queue has one. The list lasts for this frame.</summary>
    [PublicAPI]
    public UList<int> GetScopeChainIds()
    {
        IEnumerable<int> templates = HasGroupTile()
            ? Tiles.Where(tile => tile.IsGroup && tile.Id < m_tileGroups.Length).SelectMany(tile => m_tileGroups[tile.Id]).Select(item => item.ItemId.Value)
            : Tiles.Select(tile => tile.Id);
        return new UList<int>([.. templates.Select(id => GetItemTemplate(id).ChainId.Value).Distinct()], Allocator.Temp);
    }

    public Vector2Int GetDebugGridSize() => new(Width, Height);

    public string GetDebugText(int i) => string.Concat(
        (m_queueOfSlot[i]?.Steps ?? []).TakeWhile(step => !step.Tile.IsGroup).Select(step => $"{GetItemTemplate(step.Tile.Id).AnalyticsName}x{step.Count}\n"));

    private void PrepareQueues(Func<int, SpawnQueueItem[], SpawnQueue> create)
    {
        m_queueOfSlot = new SpawnQueue?[SlotCount];
        List<SpawnEntry> spawns = Session.Level.Spawns ?? [];
        for (int slot = 0; slot < Math.Min(SlotCount, spawns.Count); slot++)
        {
            if (spawns[slot].Queue is { Length: > 0 } steps && IsValidForSpawn(slot))
                m_queueOfSlot[slot] = create(slot, steps);
        }

        m_queues = [.. m_queueOfSlot.OfType<SpawnQueue>()];
    }

    /// <summary>Items fall in only where the board ends above.</summary>
    private bool IsValidForSpawn(int slot)
    {
        if (!m_boardManager.GetSlotEnabled(slot) || m_gravityManager.IsPipeOrExit(slot))
            return false;
        int above = slot + Width;
        return above >= SlotCount || !m_boardManager.GetSlotEnabled(above) || m_boardManager.AnyFlags(above, BoardFlags.RenderOutsideBoard);
    }

    private bool IsLooping(Tile tile) => tile.IsGroup && Session.Level.TileGroups is { } groups && tile.Id < groups.Count && groups[tile.Id].IsLooping;

    /// <summary>Draws anew at every call where the group isn't one to go round.</summary>
    private bool TryGetNextTemplate(SpawnQueue queue, [NotNullWhen(true)] out ItemTemplate? template)
    {
        Tile tile = queue.Next;
        int id = tile.Id;
        if (tile.IsGroup)
        {
            List<WeightedItem> group = tile.Id < m_tileGroups.Length ? m_tileGroups[tile.Id] : [];
            // Goals that were met may have made the group smaller.
            id = group.Count == 0 ? -1
                : IsLooping(tile) ? group[queue.LoopPosition % group.Count].ItemId
                : WeightedItem.SelectFrom(CollectionsMarshal.AsSpan(group), m_random.GetFloat()).ItemId;
        }

        if (Session.ItemDatabase.TryGetItemTemplate(id, out template))
            return true;
        if (m_reportedTiles.Add(tile))
        {
            Log.Exception(new KeyNotFoundException(
                $"Spawn item template with id {id} was not found (IsGroup:{tile.IsGroup}, Id:{tile.Id})"), this);
        }

        return false;
    }

    private bool IsMatchable(int chainId) => Session.ItemDatabase.GetFirstOfChain(chainId).Flags.ContainsAny(BoardFlags.LinkItem);
}
