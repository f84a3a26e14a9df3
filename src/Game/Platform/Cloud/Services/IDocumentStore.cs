using System.Text.Json;

namespace Tallbrook.Platform;

/// <summary>Collections of JSON documents. A path names a collection, a document in it, a collection of that document and so on.</summary>
public interface IDocumentStore
{
    void Configure(bool usesTls, bool keepsOfflineCopy);

    Task SetAsync(string path, string json);

    /// <summary>Fails if there is no such document.</summary>
    Task UpdateAsync(string path, string fieldsJson);

    Task DeleteAsync(string path);

    Task<DocumentSnapshot?> GetAsync(string path);

    Task<IReadOnlyList<DocumentSnapshot>> GetAsync(DocumentQuery query);

    /// <summary>Tells the result at once and after every change of it.</summary>
    IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentSnapshot>> onResult);
}

public sealed record DocumentSnapshot(string Id, string Json)
{
    /// <exception cref="JsonException">The document is no T.</exception>
    public T? ConvertTo<T>() => JsonSerializer.Deserialize<T>(Json, FunctionResponse.JsonSettings);
}

/// <summary>A collection, or a choice of its documents.</summary>
public sealed record DocumentQuery(IDocumentStore Store, string Path)
{
    public (string Field, string Value)? WhereEqual { get; init; }

    public string? OrderByDescending { get; init; }

    public int Limit { get; init; } = int.MaxValue;

    /// <returns>Null if the id can't be that of a document.</returns>
    public DocumentReference? Document(string? id) =>
        string.IsNullOrEmpty(id) || id.Contains('/') ? null : new DocumentReference(Store, $"{Path}/{id}");

    public Task<IReadOnlyList<DocumentSnapshot>> GetSnapshotAsync() => Store.GetAsync(this);

    /// <summary>The results come on the main thread.</summary>
    public IDisposable Listen(Action<IReadOnlyList<DocumentSnapshot>> onResult) =>
        new MainThreadListener<IReadOnlyList<DocumentSnapshot>>(onResult, notify => Store.Listen(this, notify));
}

public sealed record DocumentReference(IDocumentStore Store, string Path)
{
    public DocumentQuery Collection(string name) => new(Store, $"{Path}/{name}");

    public Task SetAsync<T>(T data) => Store.SetAsync(Path, JsonSerializer.Serialize(data));

    public Task UpdateAsync(Dictionary<string, object?> fields) => Store.UpdateAsync(Path, JsonSerializer.Serialize(fields));

    public Task DeleteAsync() => Store.DeleteAsync(Path);

    public Task<DocumentSnapshot?> GetSnapshotAsync() => Store.GetAsync(Path);
}
