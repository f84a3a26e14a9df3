using System.Collections.Concurrent;
using System.Reflection;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Knows which fields of a system hold numbers and switches of a session, not of the design.</summary>
internal sealed class SystemMetadata
{
    private static readonly ConcurrentDictionary<Type, SystemMetadata> s_map = new();

    private readonly (FieldInfo Field, object Zero)[] m_temporalFields;

    private SystemMetadata(Type type) => m_temporalFields =
    [
        .. GetFields(type).Where(field => IsTemporal(type, field)).Select(field => (field, Activator.CreateInstance(field.FieldType)!)),
    ];

    public static SystemMetadata Get(Type type) => s_map.GetOrAdd(type, static t => new SystemMetadata(t));

    /// <summary>Sets them to 0 and false, so that the next session finds nothing of this one.</summary>
    public void ClearTemporalFields(GameSystem system)
    {
        foreach ((FieldInfo field, object zero) in m_temporalFields)
            field.SetValue(system, zero);
    }

    /// <summary>What <see cref="GameSystem"/> itself keeps outlives sessions.</summary>
    private static IEnumerable<FieldInfo> GetFields(Type type)
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (Type declaring = type; declaring != typeof(GameSystem); declaring = declaring.BaseType!)
        {
            foreach (FieldInfo field in declaring.GetFields(Declared))
                yield return field;
        }
    }

    private static bool IsTemporal(Type type, FieldInfo field) =>
        field.FieldType.IsPrimitive && !field.IsInitOnly && !DesignerType.Of(type).TryGetField(GetDeclaredName(field), out _);

    /// <summary>The property's name for the field behind an automatic one.</summary>
    private static string GetDeclaredName(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
