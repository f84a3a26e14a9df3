using JetBrains.Annotations;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model.Components;

/// <summary>Leads to one item's record for as long as it is there.</summary>
public readonly struct ComponentAccess<T>(UFreeListAccessor<T> record)
    where T : unmanaged, IComponentData
{
    [PublicAPI]
    public bool IsValid => record.IsValid;

    /// <summary>The record, to be read and written in place. The reference ends when another item gets such a record.</summary>
    /// <exception cref="InvalidOperationException">The record has gone.</exception>
    public ref T Value
    {
        get
        {
            if (!record.IsValid)
            {
                throw new InvalidOperationException(
                    $"Version mismatch for index {record.Index}. Expected {record.List.GetVersion(record.Index)}, got {record.Version}");
            }

            return ref record.Value;
        }
    }
}
