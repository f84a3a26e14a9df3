namespace Tallbrook.Framework.Core;

/// <summary>Keeps several small numbers of <c>stride</c> bits each in one int, field 0 in the lowest bits.</summary>
public static class BitPacker
{
    public static int Pack(int target, int stride, int index, int value)
    {
        int mask = (1 << stride) - 1;
        int shift = stride * index;
        return (target & ~(mask << shift)) | ((value & mask) << shift);
    }

    public static int Unpack(int target, int stride, int index) => (target >> (stride * index)) & ((1 << stride) - 1);
}
