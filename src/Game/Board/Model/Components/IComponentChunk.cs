namespace Tallbrook.Board.Model.Components;

/// <summary>What chunks of all record types have in common.</summary>
internal interface IComponentChunk : IDisposable
{
    /// <returns>Whether the item had a record.</returns>
    bool Remove(int id);

    void Clear();
}
