using JetBrains.Annotations;

namespace Tallbrook.Platform;

/// <summary>One tree of JSON whose changes can be followed.</summary>
public interface IRealtimeDatabase
{
    Task<DataSnapshot> GetAsync(DatabaseReference reference);

    /// <summary>Tells the value at once and after every change of it.</summary>
    IDisposable ListenToValue(DatabaseReference reference, Action<string?> onChanged);

    /// <summary>Tells the children that are there and those that come.</summary>
    IDisposable ListenToChildren(DatabaseReference reference, Action<string> onAdded);
}

/// <param name="RawJson">Null where nothing is stored.</param>
/// <param name="Children">The JSON of each child, in the order that was asked for.</param>
public sealed record DataSnapshot(string? RawJson, IReadOnlyList<string> Children);

/// <summary>A place in the tree, or a choice of its children. Listeners are called on the main thread.</summary>
public sealed record DatabaseReference(IRealtimeDatabase Database, IReadOnlyList<string> Segments)
{
    public string? OrderByChild { get; init; }

    public int LimitToLast { get; init; } = int.MaxValue;

    [PublicAPI]
    public DatabaseReference Child(string name) => new(Database, [.. Segments, name]);

    public Task<DataSnapshot> GetValueAsync() => Database.GetAsync(this);

    public IDisposable OnValueChanged(Action<string?> listener) =>
        new MainThreadListener<string?>(listener, notify => Database.ListenToValue(this, notify));

    public IDisposable OnChildAdded(Action<string> listener) =>
        new MainThreadListener<string>(listener, notify => Database.ListenToChildren(this, notify));
}
