using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Composite;

/// <content>Propellers want a cactus only while it needs more hits than are on their way.</content>
public sealed partial class CactusObstacleController :
    IEventHandler<BeforePropellerHitEvent>,
    IEventHandler<OnPropellerTargetChangedEvent>,
    IEventHandler<OnPropellerTakeOffDamageEvent>
{
    /// <summary>After so long the cells around a propeller's start have been hit.</summary>
    private const float TakeOffSeconds = 0.3f;

    /// <summary>The tail's cell may be bare by the time that a propeller arrives.</summary>
    private const float TailPenalty = 0.01f;

    /// <summary>The cells that will be hit, by the propeller, or by a number from -2 down for each start of one.</summary>
    private readonly Dictionary<int, int[]> m_propellerTargetMap = [];

    private int m_takeOffCount;

    /// <returns>Who is about to hit the cell.</returns>
    public IEnumerable<int> GetTargetedPropellerCount(int targetSlot) =>
        from target in m_propellerTargetMap where target.Value.Contains(targetSlot) select target.Key;

    [PublicAPI]
    public bool WasPropellerAlreadyTargeting(int propellerIndex, CactusObstacleGroup group) =>
        m_propellerTargetMap.TryGetValue(propellerIndex, out int[]? cells) && cells.Any(group.Slots.Contains);

    /// <summary>The event's list isn't ours, and that of a propeller without a number may be gone already.</summary>
    public void OnEventReceived(ref OnPropellerTargetChangedEvent evt)
    {
        if (evt.PropellerIndex < 0 || m_groups.Count == 0)
            return;
        if (evt.HasHit)
            m_propellerTargetMap.Remove(evt.PropellerIndex);
        else
            m_propellerTargetMap[evt.PropellerIndex] = evt.TargetCells.IsValid ? [.. evt.TargetCells.AsSpan()] : [];
    }

    public void OnEventReceived(ref OnPropellerTakeOffDamageEvent evt)
    {
        if (m_groups.Count == 0)
            return;
        int key = -2 - m_takeOffCount++;
        m_propellerTargetMap[key] = [.. IndexIterationUtility.GetIterator(evt.SlotToHit, evt.RangeParameters, Width, Height)];
        RemoveTakeOffDamage(key).Forget();
    }

    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        UArray<float> priorities = evt.AdditionalPriorities;
        foreach (CactusObstacleGroup group in m_groups.Values)
        {
            if (!group.Key.IsValid)
                continue;
            // The propeller that asks doesn't stand in its own way.
            HashSet<int> others = [.. group.OriginalSlots.SelectMany(GetTargetedPropellerCount)];
            others.Remove(evt.PropellerIndex);
            if (group.TargetLength <= others.Count)
                continue;
            float priority = Session.ItemManager.GetComponent<MultiLevelPropellerData>(group.Key).Value.Value;
            foreach (int slot in group.Slots)
                priorities[slot] = priority;
            priorities[group.Slots[^1]] -= TailPenalty;
        }
    }

    private async Promise RemoveTakeOffDamage(int key)
    {
        if (await Session.WaitAsync(TakeOffSeconds))
            m_propellerTargetMap.Remove(key);
    }
}
