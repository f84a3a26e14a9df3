using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// All memory of the game outside the garbage collector. Every allocation is zero-filled, never moves unless it is
/// reallocated, and is reached through a handle that notices when it is used too late. Main thread only.
/// </summary>
public static unsafe class UnmanagedMemory
{
    private const int StackAllocatorDefaultSize = 0x600000;
    private const int StackIndex = 0;

    /// <summary>The way back to the start of a raw block is kept in one byte.</summary>
    private const int MaxAlignment = 128;

    private static readonly (int BlockSize, int BlockCount)[] s_poolAllocatorLayouts =
    [
        (128, 2048),
        (512, 1536),
        (1024, 1024),
        (2048, 256),
        (8192, 128),
        (16384, 64),
        (32786, 16),
        (65572, 16),
        (131072, 8),
        (262144, 2),
    ];

    private static readonly UnmanagedLookupTable s_table = new(8192);
    private static readonly StackAllocator s_stack = new("StackAllocator_Default", StackAllocatorDefaultSize);
    private static readonly List<MemoryHandle> s_tempHandles = new(256);
    private static readonly Stack<TempScope> s_tempScopes = new(16);

    /// <summary>In the order in which a request is offered to them.</summary>
    private static IAllocator[] s_allocators =
    [
        s_stack,
        .. s_poolAllocatorLayouts.Select(layout => new PoolAllocator(layout.BlockSize, layout.BlockCount)),
        new FallbackAllocator("FallbackAllocator_Default"),
    ];

    private static int s_lastTempScopeId;

    /// <summary>False only after <see cref="DisposeStatic"/>.</summary>
    public static bool IsInitialized => s_allocators.Length > 0;

    /// <param name="size">In bytes; 0 counts as 1.</param>
    /// <param name="alignment">A power of two up to 128.</param>
    public static void Allocate(Allocator kind, long size, int alignment, out MemoryHandle handle)
    {
        handle = s_table.CreateEntry(AllocateBlock(kind, size, alignment));
        if (kind == Allocator.Temp)
            RegisterTemp(handle);
    }

    /// <summary>Moves the allocation to a block of the new size. The handle and the bytes that fit in are kept.</summary>
    public static void Reallocate(MemoryHandle handle, long size, int alignment)
    {
        AllocInfo old = GetAllocInfo(handle);
        AllocInfo info = AllocateBlock(old.AllocatorType, size, alignment);
        UUtility.MemCpy(info.Address, old.Address, Math.Min(info.Length, old.Length));
        s_table.Replace(handle, info);
        FreeBlock(old);
    }

    /// <summary>Gives the second handle's allocation to the first, whose own is freed. The second handle ends.</summary>
    public static void ReassignHandle(MemoryHandle handleToUpdate, MemoryHandle handleToRemove)
    {
        if (!IsValid(handleToUpdate))
            throw new UnmanagedMemoryException($"Invalid handle to update: {handleToUpdate}");
        if (!IsValid(handleToRemove))
            throw new UnmanagedMemoryException($"Invalid handle to remove: {handleToRemove}");
        AllocInfo old = s_table.ReassignHandle(handleToUpdate, handleToRemove);
        FreeBlock(old);
        if (GetAllocInfo(handleToUpdate).AllocatorType == Allocator.Temp && old.AllocatorType != Allocator.Temp)
            s_tempHandles.Add(handleToUpdate);
    }

    public static MemoryHandle AllocateCopy(MemoryHandle handle, Allocator kind)
    {
        AllocInfo info = GetAllocInfo(handle);
        Allocate(kind, info.Length, info.Align, out MemoryHandle copy);
        UUtility.MemCpy(GetAccess(copy), info.Address, info.Length);
        return copy;
    }

    /// <summary>An invalid handle is logged and changes nothing.</summary>
    public static void Free(MemoryHandle handle)
    {
        if (IsValid(handle))
            FreeBlock(s_table.RemoveEntry(handle));
        else
            EngineLog.Exception(new UnmanagedMemoryException("Invalid handle."));
    }

    public static bool IsValid(MemoryHandle handle) => s_table.TryGetInfo(handle, out _);

    /// <summary>In bytes.</summary>
    public static int GetLength(MemoryHandle handle) => GetAllocInfo(handle).Length;

    public static int GetAlign(MemoryHandle handle) => GetAllocInfo(handle).Align;

    public static TempScope BeginTempScope()
    {
        TempScope scope = new(++s_lastTempScopeId, Pool<List<MemoryHandle>>.Shared.Get());
        s_tempScopes.Push(scope);
        return scope;
    }

    public static void EndTempScope(TempScope scope)
    {
        if (!s_tempScopes.TryPeek(out TempScope top))
            throw new InvalidOperationException("No temp scopes to end.");
        if (top.Id != scope.Id)
            throw new InvalidOperationException("Temp scopes must be ended in the reverse order they were created.");
        s_tempScopes.Pop();
        foreach (MemoryHandle handle in top.Handles)
        {
            if (IsValid(handle))
                Free(handle);
        }

        top.Handles.Clear();
        Pool<List<MemoryHandle>>.Shared.Release(top.Handles);
    }

    /// <inheritdoc cref="DebugScope"/>
    public static DebugScope BeginDebugScope() => default;

    /// <inheritdoc cref="DebugScope"/>
    public static void EndDebugScope()
    {
    }

    /// <summary>Ends the temporary memory of the last frame. Runs once a frame.</summary>
    public static void Tick() => ClearTempMemory();

    public static void ClearTempMemory()
    {
        foreach (MemoryHandle handle in s_tempHandles)
        {
            if (!s_table.TryGetInfo(handle, out AllocInfo* info) || info->AllocatorType != Allocator.Temp)
                continue;
            AllocInfo removed = s_table.RemoveEntry(handle);
            if (removed.AllocatorHandle != StackIndex)
                FreeBlock(removed);
        }

        s_tempHandles.Clear();
        s_stack.ClearStack();
    }

    /// <summary>The number of live allocations.</summary>
    public static int GetHandleCount() => s_table.GetHandleCount();

    /// <summary>A report of how full each allocator is.</summary>
    public static string GetSummary()
    {
        const string Rule = "---------------------\n";
        StringBuilder sb = StringBuilderPool.Get();
        foreach (IAllocator allocator in s_allocators)
        {
            float percentage = (float)allocator.UsedBytes / allocator.TotalBytes * 100f;
            sb.Append(Rule).Append(Rule)
                .Append("Allocator ").Append(allocator.Name).Append('\n')
                .Append("Total bytes: ").Append(FormatMemory(allocator.TotalBytes)).Append('\n')
                .Append("Used bytes: ").Append(FormatMemory(allocator.UsedBytes)).Append('\n')
                .Append("Utilization: ").Append((int)MathF.Round(percentage)).Append("%\n")
                .Append("Allocation count: ").Append(allocator.AllocationCount).Append('\n')
                .Append(Rule).Append(Rule).Append('\n');
        }

        return StringBuilderPool.GetStringAndRelease(sb);
    }

    public static string FormatMemory(long bytes) =>
        bytes > 1023
            ? string.Create(CultureInfo.InvariantCulture, $"{bytes / 1024f:0.00} KB")
            : string.Create(CultureInfo.InvariantCulture, $"{bytes} B");

    /// <summary>Returns everything to the system. No handle may be used afterwards.</summary>
    public static void DisposeStatic()
    {
        if (!IsInitialized)
            return;
        EngineLog.Info("Disposing UnmanagedMemory static data");
        foreach (IAllocator allocator in s_allocators)
            allocator.Dispose();
        s_allocators = [];
        s_table.Dispose();
        s_tempHandles.Clear();
    }

    internal static void Allocate(Allocator kind, long size, int alignment, out MemoryHandle handle, out byte* pointer)
    {
        Allocate(kind, size, alignment, out handle);
        pointer = GetAccess(handle);
    }

    /// <summary>The allocation's first byte.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static byte* GetAccess(MemoryHandle handle)
    {
        if (!s_table.TryGetInfo(handle, out AllocInfo* info))
            ThrowInvalidHandle();
        return info->Address;
    }

    /// <inheritdoc cref="GetAccess(MemoryHandle)"/>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal static byte* GetAccess(MemoryHandle handle, out int length)
    {
        if (!s_table.TryGetInfo(handle, out AllocInfo* info))
            ThrowInvalidHandle();
        length = info->Length;
        return info->Address;
    }

    internal static AllocInfo GetAllocInfo(MemoryHandle handle)
    {
        if (!s_table.TryGetInfo(handle, out AllocInfo* info))
            ThrowInvalidHandle();
        return *info;
    }

    internal static IReadOnlyList<IAllocator> GetAllocators() => s_allocators;

    internal static IAllocator GetAllocator(int index) => s_allocators[index];

    internal static UnmanagedLookupTable GetTable() => s_table;

    /// <summary>
    /// A zero-filled block of the system heap, outside the handles. The distance from its real start is kept in the byte
    /// before it.
    /// </summary>
    internal static void* AllocUnsafe(long size, int align)
    {
        void* block = NativeMemory.AllocZeroed((nuint)(size + (2 * align)));
        byte* address = (byte*)UUtility.Align(block, align, padding: 1);
        address[-1] = (byte)(address - (byte*)block);
        return address;
    }

    /// <summary>Frees a block of <see cref="AllocUnsafe"/>.</summary>
    internal static void FreeUnsafe(void* address)
    {
        if (address is not null)
            NativeMemory.Free((byte*)address - ((byte*)address)[-1]);
    }

    /// <summary>
    /// Memory is cleared when it is handed out. Debug builds also clear it here, so that the next owner can tell whether
    /// somebody still writes to it.
    /// </summary>
    [Conditional("DEBUG")]
    internal static void ClearFreed(void* address, int size) => NativeMemory.Clear(address, (nuint)size);

    private static AllocInfo AllocateBlock(Allocator kind, long size, int alignment)
    {
        if (alignment <= 0)
            throw new ArgumentOutOfRangeException(nameof(alignment), "Alignment must be greater than 0.");
        ArgumentOutOfRangeException.ThrowIfGreaterThan(alignment, MaxAlignment);
        ArgumentOutOfRangeException.ThrowIfNegative(size);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(size, int.MaxValue);
        size = Math.Max(size, 1);
        long need = size + alignment;
        int index = 0;
        while (!s_allocators[index].IsValidForAllocation(need, kind) || !s_allocators[index].HasCapacity(need))
            index++;
        return new AllocInfo
        {
            Address = s_allocators[index].Allocate((int)size, alignment),
            Length = (int)size,
            Align = (byte)alignment,
            AllocatorHandle = (byte)index,
            AllocatorType = kind,
        };
    }

    private static void FreeBlock(in AllocInfo info) => s_allocators[info.AllocatorHandle].Free(info.Address, info.Length);

    private static void RegisterTemp(MemoryHandle handle)
    {
        s_tempHandles.Add(handle);
        if (s_tempScopes.TryPeek(out TempScope scope))
            scope.Handles.Add(handle);
    }

    [DoesNotReturn]
    private static void ThrowInvalidHandle() => throw new UnmanagedMemoryException("Invalid handle.");
}
