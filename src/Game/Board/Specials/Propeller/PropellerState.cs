using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>
/// What hits would be worth on the board of one moment. Each slot is looked at in several depths: its first hit meets the
/// topmost wanted item, the next one that below it. Whoever built the state disposes it; copies of the value share its memory.
/// </summary>
public struct PropellerState : IDisposable
{
    public const int MaxDepth = 6;

    /// <summary>The wanted item of each slot, depth by depth; 0 where there is none.</summary>
    public UnsafeArray<int> ItemGuids;

    /// <inheritdoc cref="ItemGuids"/>
    /// <summary>What these items are worth, depth by depth.</summary>
    public UnsafeArray<float> Priorities;

    /// <summary>What a hit around each slot would be worth.</summary>
    public UnsafeArray<float> KernelScores;

    /// <summary>The hits that each slot has taken or will take.</summary>
    public UnsafeArray<byte> HitCounts;

    /// <summary>Which slots were tried as targets, depth by depth.</summary>
    public UnsafeArray<bool> VisitedMask;

    /// <summary>Which slots can be targets.</summary>
    public UnsafeArray<byte> SlotMask;

    /// <summary>What others have added to the worth of each slot.</summary>
    public UnsafeArray<float> AdditionalScores;

    /// <summary>The slots that were chosen, in this order.</summary>
    public UList<int> HitIndices;

    /// <summary>What the chosen slots are worth together.</summary>
    public float Score;

    public PropellerState(int width, int height, Allocator allocator)
    {
        int count = width * height;
        if (count == 0)
            throw new ArgumentException("Invalid width or height");
        ItemGuids = new UnsafeArray<int>(count * MaxDepth, allocator);
        Priorities = new UnsafeArray<float>(count * MaxDepth, allocator);
        KernelScores = new UnsafeArray<float>(count, allocator);
        HitCounts = new UnsafeArray<byte>(count, allocator);
        VisitedMask = new UnsafeArray<bool>(count * MaxDepth, allocator);
        SlotMask = new UnsafeArray<byte>(count, allocator);
        AdditionalScores = new UnsafeArray<float>(count, allocator);
        HitIndices = new UList<int>(count, allocator);
    }

    public PropellerState(in PropellerState other, Allocator allocator)
    {
        try
        {
            ItemGuids = new UnsafeArray<int>(other.ItemGuids, allocator);
            Priorities = new UnsafeArray<float>(other.Priorities, allocator);
            KernelScores = new UnsafeArray<float>(other.KernelScores, allocator);
            HitCounts = new UnsafeArray<byte>(other.HitCounts, allocator);
            VisitedMask = new UnsafeArray<bool>(other.VisitedMask, allocator);
            SlotMask = new UnsafeArray<byte>(other.SlotMask, allocator);
            AdditionalScores = new UnsafeArray<float>(other.AdditionalScores, allocator);
            HitIndices = new UList<int>(other.HitIndices, allocator);
            Score = other.Score;
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Failed to copy PropellerState", exception));
        }
    }

    public readonly bool IsValid => HitIndices.IsValid;

    /// <summary>The depth at which the next hit on the slot finds it.</summary>
    public readonly int GetDepth(int slot) => Math.Min((int)HitCounts[slot], MaxDepth - 1);

    /// <summary>Does nothing for a state that was never built.</summary>
    public void Dispose()
    {
        if (!ItemGuids.IsValid)
            return;
        ItemGuids.Dispose();
        Priorities.Dispose();
        KernelScores.Dispose();
        HitCounts.Dispose();
        VisitedMask.Dispose();
        SlotMask.Dispose();
        AdditionalScores.Dispose();
        HitIndices.Dispose();
        Score = 0f;
    }
}
