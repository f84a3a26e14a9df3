/*
 * Stores JSON documents under their collection and id, and answers reads, queries and listeners
 * from the same tree. Each operation runs as a cloud call, so a write that throws midway is rolled
 * back and reaches no listener. A listener runs its query again after each call that succeeds and
 * passes on only a changed result.
 */
using System.Text.Json.Nodes;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>The tree has a member for each collection, named by its whole path.</summary>
internal sealed class LocalDocuments(LocalCloud cloud, JsonTree tree) : IDocumentStore
{
    public JsonTree Tree => tree;

    /// <summary>There is no connection to secure, and everything is on this machine anyway.</summary>
    public void Configure(bool usesTls, bool keepsOfflineCopy)
    {
    }

    /// <summary>
    /// Replaces the whole document. Text that isn't a JSON object throws, which fails the call. The
    /// text also goes along as the call's arguments, for those who watch the cloud's calls.
    /// </summary>
    public Task SetAsync(string path, string json) =>
        cloud.Answer("document_set", () => tree.Edit(CollectionOf(path))[IdOf(path)] = JsonNode.Parse(json)!.AsObject(), json);

    public Task UpdateAsync(string path, string fieldsJson) => cloud.Answer("document_update", () =>
    {
        if (tree.Find(CollectionOf(path), IdOf(path)) is null)
            throw new KeyNotFoundException($"There is no document {path}.");
        // Only top-level fields are merged: {"a":{"x":1}} updated with {"a":{"y":2}} becomes
        // {"a":{"y":2}}. A null is stored as null and doesn't remove the field. Each value is
        // cloned because a JsonNode can have only one parent.
        foreach ((string name, JsonNode? value) in JsonNode.Parse(fieldsJson)!.AsObject())
            tree.Edit(CollectionOf(path), IdOf(path))[name] = value?.DeepClone();
    });

    public Task DeleteAsync(string path) => cloud.Answer("document_delete", () => tree.Edit(CollectionOf(path)).Remove(IdOf(path)));

    public Task<DocumentSnapshot?> GetAsync(string path) => cloud.Answer("document_get", () =>
        tree.Find(CollectionOf(path), IdOf(path)) is { } document ? new DocumentSnapshot(IdOf(path), document.ToJsonString()) : null);

    public Task<IReadOnlyList<DocumentSnapshot>> GetAsync(DocumentQuery query) =>
        cloud.Answer<IReadOnlyList<DocumentSnapshot>>("document_query", () => Run(query));

    public IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentSnapshot>> onResult)
    {
        // Null means that nothing has been told yet, so the first result goes out even if it is
        // empty.
        DocumentSnapshot[]? told = null;
        return cloud.Watch(() =>
        {
            DocumentSnapshot[] result = Run(query);
            if (told is null || !told.SequenceEqual(result))
                onResult(told = result);
        });
    }

    /// <summary>
    /// The last slash divides a path: "a/b/c" is document "c" in collection "a/b". A path without a
    /// slash throws here.
    /// </summary>
    private static string CollectionOf(string path) => path[..path.LastIndexOf('/')];

    private static string IdOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private DocumentSnapshot[] Run(DocumentQuery query)
    {
        IEnumerable<KeyValuePair<string, JsonNode>> documents = tree.Children(query.Path);
        if (query.WhereEqual is (string name, string value))
            documents = documents.Where(document => document.Value[name].AsText() == value);
        // Reversing a stable sort also reverses ties: a=1, b=2, c=2 come out as c, b, a. The limit
        // must come after this, or it would cut off the wrong documents.
        if (query.OrderByDescending is { } order)
            documents = documents.OrderBy(document => document.Value[order].AsNumber()).Reverse();
        return [.. documents.Take(query.Limit).Select(static document => new DocumentSnapshot(document.Key, document.Value.ToJsonString()))];
    }
}
