/*
 * Finds by reflection which members of a type data may set, and makes and copies objects on that
 * basis. Of hands out one stored description per type, whose constructor collects the fields from
 * the type and its base classes. Copy makes a new object and passes each field through
 * DesignerField.Copy to CopyValue, which comes back to Copy for nested records, so a copy goes
 * down through lists and records until it meets an asset or a plain value.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>The declared designer fields of a class or struct, inherited ones included, found once per type.</summary>
public sealed class DesignerType
{
    private static readonly ConcurrentDictionary<Type, DesignerType> s_types = new();

    private readonly Dictionary<string, DesignerField> m_fields = new(StringComparer.Ordinal);

    private DesignerType(Type type)
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Goes up class by class because reflection doesn't list a base class's private members
        // for a derived one. A designer field whose name occurs twice along the way makes Add
        // throw.
        for (Type? declaring = type; declaring is not null; declaring = declaring.BaseType)
        {
            // The attribute isn't inherited, so it covers only the members that this very class
            // declares.
            DesignerAttribute? whole = declaring.GetCustomAttribute<DesignerAttribute>();
            foreach (FieldInfo field in declaring.GetFields(Declared))
            {
                // The member's own attribute wins over that of the class, and so do its limits.
                // Non-public fields need their own.
                if ((field.GetCustomAttribute<DesignerAttribute>() ?? (field.IsPublic ? whole : null)) is { } limits)
                    m_fields.Add(field.Name, new DesignerField(field, limits));
            }

            foreach (PropertyInfo property in declaring.GetProperties(Declared))
            {
                if ((property.GetCustomAttribute<DesignerAttribute>() ?? (property.SetMethod is { IsPublic: true } ? whole : null)) is { } limits)
                    m_fields.Add(property.Name, new DesignerField(property, limits));
            }
        }
    }

    public IReadOnlyCollection<DesignerField> Fields => m_fields.Values;

    /// <summary>
    /// Two threads may both build a description, but GetOrAdd gives both the one that was stored.
    /// </summary>
    public static DesignerType Of(Type type) => s_types.GetOrAdd(type, t => new DesignerType(t));

    public bool TryGetField(string name, [NotNullWhen(true)] out DesignerField? field) => m_fields.TryGetValue(name, out field);

    /// <summary>
    /// A new object with the same designer data. Lists and records are copied, references to assets are kept, and
    /// everything that isn't designer data starts as the constructor leaves it.
    /// </summary>
    internal static object Copy(object original)
    {
        object copy = Create(original.GetType());
        foreach (DesignerField field in Of(original.GetType()).Fields)
            field.Copy(original, copy);
        return copy;
    }

    internal static object Create(Type type)
    {
        try
        {
            return Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (MissingMethodException exception)
        {
            throw new DesignerDataException($"{Describe(type)} can't be made from data: it is abstract or needs arguments.", exception);
        }
    }

    /// <summary>The type's name as the code spells it.</summary>
    internal static string Describe(Type type)
    {
        if (type.IsArray)
            return Describe(type.GetElementType()!) + "[]";
        // Dictionary`2 with string and int becomes "Dictionary<String, Int32>".
        int tick = type.Name.IndexOf('`');
        return tick < 0 ? type.Name : $"{type.Name[..tick]}<{string.Join(", ", type.GetGenericArguments().Select(Describe))}>";
    }

    internal static object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or EngineObject:
                return value;
            // The copy gets the bound callbacks; listeners stay with the original alone.
            case IDesignerEvent designerEvent:
                return designerEvent.Copy();
            // Must come before IList, which arrays implement too, though their Add throws.
            case Array array:
                Array newArray = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                for (int i = 0; i < array.Length; i++)
                    newArray.SetValue(CopyValue(array.GetValue(i)), i);
                return newArray;
            case IDictionary dictionary:
                IDictionary newDictionary = (IDictionary)Create(value.GetType());
                // Keys are taken over as they are; only the values are copied.
                foreach (DictionaryEntry entry in dictionary)
                    newDictionary.Add(entry.Key, CopyValue(entry.Value));
                return newDictionary;
            case IList list:
                IList newList = (IList)Create(value.GetType());
                foreach (object? element in list)
                    newList.Add(CopyValue(element));
                return newList;
            default:
                // Values without designer fields, such as numbers and strings, are handed on
                // unchanged.
                return Of(value.GetType()).Fields.Count > 0 ? Copy(value) : value;
        }
    }
}
