using System.Text.Json;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>One collection of the document store. While the backend isn't there, writes do nothing and reads find nothing.</summary>
public abstract class TableController<T>
    where T : class, IFirestoreData
{
    public abstract string CollectionName { get; }

    public FirebaseFirestoreWrapper Firestore => SDKManager.Instance.Firebase.Firestore;

    public DocumentQuery? Collection => Firestore.Collection(CollectionName);

    /// <summary>Creates the document or replaces all of it.</summary>
    public virtual Task Add(T data) => Write(data.Id, document => document.SetAsync(data));

    /// <exception cref="KeyNotFoundException">The record's id can't be that of a document.</exception>
    public virtual Task Update(T data, bool allowCreate) =>
        allowCreate ? Add(data)
        : Collection is { } collection ? collection.Document(data.Id)?.UpdateAsync(data.ToDictionary()) ?? throw NotFound()
        : Task.CompletedTask;

    public virtual Task Delete(string id) => Write(id, static document => document.DeleteAsync());

    /// <returns>Null also if the read fails.</returns>
    public virtual Task<T?> Get(string? id) =>
        Collection?.Document(id)?.GetSnapshotAsync().ContinueWith(Convert, TaskContinuationOptions.ExecuteSynchronously) ?? Task.FromResult<T?>(null);

    public virtual Task<IReadOnlyList<DocumentSnapshot>?> GetAll() =>
        (Collection?.GetSnapshotAsync() ?? Task.FromResult<IReadOnlyList<DocumentSnapshot>>(null!))!;

    public virtual Promise<bool> Exists(T? data) => false;

    private static KeyNotFoundException NotFound() => new("Document not found");

    private static T? Convert(Task<DocumentSnapshot?> reading)
    {
        try
        {
            return reading.IsCompletedSuccessfully ? reading.Result?.ConvertTo<T>() : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private Task Write(string? id, Func<DocumentReference, Task> write) =>
        Collection is not { } collection ? Task.CompletedTask
        : collection.Document(id) is { } document ? write(document)
        : Task.FromException(NotFound());
}
