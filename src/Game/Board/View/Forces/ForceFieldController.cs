using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.View;

/// <summary>Holds the force fields that change items in the same way.</summary>
public abstract class ForceFieldController(ForceFieldManager manager)
{
    private const int MaxActiveFields = 4;

    /// <summary>By priority, and those of equal priority by age.</summary>
    private readonly List<ForceField> m_fields = [];
    private bool m_isInitialized;

    public ForceFieldManager Manager { get; } = manager;

    /// <summary>Off, the items stay as they are.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>Whether items have yet to come to rest.</summary>
    public bool IsAwake { get; private protected set; }

    private protected ReadOnlySpan<ForceField> ActiveFields =>
        CollectionsMarshal.AsSpan(m_fields)[..Math.Min(m_fields.Count, MaxActiveFields)];

    /// <exception cref="ArgumentException">The field is there already.</exception>
    public void AddField(ForceField field)
    {
        if (!m_isInitialized)
        {
            EngineLog.Warning("Cannot add field to uninitialized controller");
            return;
        }

        if (FindFieldIndex(field.Id) >= 0)
            throw new ArgumentException($"Field already exists, id: {field.Id}", nameof(field));
        int index = m_fields.Count;
        while (index > 0 && m_fields[index - 1].Priority > field.Priority)
            index--;
        m_fields.Insert(index, field);
        IsAwake = true;
    }

    /// <summary>Does nothing for a field that has been removed.</summary>
    public void UpdateField(ForceField field)
    {
        int index = FindFieldIndex(field.Id);
        if (index < 0)
            return;
        m_fields[index] = field;
        IsAwake = true;
    }

    /// <exception cref="ArgumentException">The field isn't there.</exception>
    public void RemoveField(ForceField field)
    {
        if (!m_isInitialized)
            return;
        int index = FindFieldIndex(field.Id);
        if (index < 0)
            throw new ArgumentException($"Field does not exist, id: {field.Id}", nameof(field));
        m_fields.RemoveAt(index);
        IsAwake = true;
    }

    /// <returns>-1 for a field that isn't there.</returns>
    [PublicAPI]
    public int FindFieldIndex(ForceField field) =>
        field.IsValid ? FindFieldIndex(field.Id) : throw new ArgumentException($"Field is not valid, id: {field.Id}", nameof(field));

    /// <inheritdoc cref="FindFieldIndex(ForceField)"/>
    public int FindFieldIndex(int id)
    {
        int index = m_fields.Count - 1;
        while (index >= 0 && m_fields[index].Id != id)
            index--;
        return index;
    }

    /// <returns>An invalid field where there is none.</returns>
    [PublicAPI]
    public ForceField GetFieldAtIndex(int i) => (uint)i < (uint)m_fields.Count ? m_fields[i] : default;

    /// <summary>Lets the fields act on an item that has a graphic.</summary>
    public abstract void RegisterItem(Item item);

    public abstract void UnregisterItem(Item item);

    internal virtual void Initialize(GameSession session) => m_isInitialized = true;

    internal abstract void UpdateSprings(float deltaTime);

    internal virtual void Dispose()
    {
        m_fields.Clear();
        m_isInitialized = false;
        IsAwake = false;
    }
}
