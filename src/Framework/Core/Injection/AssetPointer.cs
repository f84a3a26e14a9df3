using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>A named place for an object that exists only while some scene is there. It keeps its last object.</summary>
public sealed class AssetPointer(string name)
{
    private static readonly Dictionary<string, AssetPointer> s_pointerMap = new(32);

    public EngineObject? Value { get; private set; }

    /// <summary>The one pointer of that name.</summary>
    public static AssetPointer GetOrCreate(string name)
    {
        if (!s_pointerMap.TryGetValue(name, out AssetPointer? pointer))
            s_pointerMap.Add(name, pointer = new AssetPointer(name));
        return pointer;
    }

    public void SetValue(EngineObject? obj) => Value = obj;

    /// <exception cref="InvalidOperationException">Nothing that still exists was put here, or it is no T.</exception>
    public T GetValue<T>()
    {
        if (!Value.Exists())
            throw new InvalidOperationException($"Value is null ({name})");
        return Value is T value
            ? value
            : throw new InvalidOperationException($"Value is not {typeof(T).FullName}. ({Value.GetType().FullName}) ({name})");
    }
}
