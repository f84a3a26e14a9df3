using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tallbrook.Framework.Async;

/// <summary>
/// What a callback needs to know, handed to it in place of a closure: up to four objects, two numbers and the bytes of
/// one plain value. Copies are independent. The internal value belongs to whoever calls the callback.
/// </summary>
public struct ContextParams(object? context1 = null, object? context2 = null, object? context3 = null, object? context4 = null)
{
    public const int RawDataSize = 128;

    private const int InternalRawDataSize = 64;

    public object? Context1 = context1;
    public object? Context2 = context2;
    public object? Context3 = context3;
    public object? Context4 = context4;
    public int IntValue;
    public float FloatValue;

    private RawData m_rawData;
    private InternalRawData m_internalRawData;

    public bool HasRawData { get; private set; }

    public bool HasInternalRawData { get; private set; }

    /// <exception cref="InvalidOperationException">The value has more than 128 bytes.</exception>
    public void SetRawData<T>(T value)
        where T : unmanaged
    {
        ThrowIfTooLarge<T>();
        MemoryMarshal.Write(m_rawData, in value);
        HasRawData = true;
    }

    /// <inheritdoc cref="SetRawData"/>
    public readonly T GetRawData<T>()
        where T : unmanaged
    {
        ThrowIfTooLarge<T>();
        return MemoryMarshal.Read<T>(m_rawData);
    }

    /// <exception cref="InvalidOperationException">The value has more than 64 bytes.</exception>
    public void SetInternalRawData<T>(T value)
        where T : unmanaged
    {
        ThrowIfTooLargeInternally<T>();
        MemoryMarshal.Write(m_internalRawData, in value);
        HasInternalRawData = true;
    }

    /// <inheritdoc cref="SetInternalRawData"/>
    public readonly T GetInternalRawData<T>()
        where T : unmanaged
    {
        ThrowIfTooLargeInternally<T>();
        return MemoryMarshal.Read<T>(m_internalRawData);
    }

    /// <summary>This block with what it lacks taken from the other one. The numbers are always the other's.</summary>
    public readonly ContextParams Join(ContextParams other)
    {
        ContextParams joined = other;
        joined.Context1 = Context1 ?? other.Context1;
        joined.Context2 = Context2 ?? other.Context2;
        joined.Context3 = Context3 ?? other.Context3;
        joined.Context4 = Context4 ?? other.Context4;
        if (HasRawData)
        {
            joined.m_rawData = m_rawData;
            joined.HasRawData = true;
        }

        if (HasInternalRawData)
        {
            joined.m_internalRawData = m_internalRawData;
            joined.HasInternalRawData = true;
        }

        return joined;
    }

    private static void ThrowIfTooLarge<T>()
    {
        if (Unsafe.SizeOf<T>() > RawDataSize)
            throw new InvalidOperationException($"Raw data size cannot exceed {RawDataSize} bytes. Actual size: {Unsafe.SizeOf<T>()}");
    }

    private static void ThrowIfTooLargeInternally<T>()
    {
        if (Unsafe.SizeOf<T>() > InternalRawDataSize)
        {
            throw new InvalidOperationException(
                $"Internal raw data size cannot exceed {InternalRawDataSize} bytes. Actual size: {Unsafe.SizeOf<T>()}");
        }
    }

    [InlineArray(RawDataSize)]
    private struct RawData
    {
        private byte m_first;
    }

    [InlineArray(InternalRawDataSize)]
    private struct InternalRawData
    {
        private byte m_first;
    }
}
