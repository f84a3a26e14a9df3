/*
 * Walks a JSON tree and writes it into objects by means of DesignerType and DesignerField.
 * ReadFields goes through the properties of an object, ReadValue chooses how to read by the
 * field's type and the JSON's kind, and lists, dictionaries, events and nested records come back
 * to ReadValue for their parts. Meanwhile m_value follows the element being read, so that a
 * message can show its text and place. A fault travels up as an exception to the nearest
 * ReadFields, which records it and goes on with the next field.
 */
using System.Collections;
using System.Text.Json;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// Brings one JSON text into objects with declared designer fields. A field whose value is wrong keeps what it had, and
/// its fault is added to <see cref="Faults"/>.
/// </summary>
internal sealed class DesignerReader(string source, ReadOnlyMemory<byte> text, DesignerData data) : IDisposable
{
    private const string TypeKey = "$type";

    private readonly JsonSource m_source = new(source, text);

    /// <summary>What is being read, for messages.</summary>
    private JsonElement m_value;

    public List<string> Faults { get; } = [];

    /// <summary>The assets that stand inside the text itself.</summary>
    public List<DataAsset> InnerAssets { get; } = [];

    public void Dispose() => m_source.Dispose();

    /// <summary>Makes the object that the text describes, without its values.</summary>
    public object Create(Type declaredType)
    {
        // Separate from Fill so that DesignerData can enter the still empty asset among the open
        // ones first; an asset that refers back to it then finds it.
        m_value = m_source.Root;
        try
        {
            return Create(m_value, declaredType, null);
        }
        catch (DesignerDataException exception)
        {
            throw new DesignerDataException(Locate(exception), exception);
        }
    }

    /// <summary>Sets the fields that the text names and leaves the others alone.</summary>
    public void Fill(object target)
    {
        m_value = m_source.Root;
        if (m_value.ValueKind == JsonValueKind.Object)
            ReadFields(m_value, target);
        else
            Faults.Add(Locate(Mismatch(target.GetType())));
    }

    /// <summary>
    /// A value that doesn't fit throws without a place in the message. Where the text is part of a
    /// larger one, the ReadFields of the outer reader adds the place.
    /// </summary>
    public object? Read(Type type) => ReadValue(m_source.Root, type, null);

    private void ReadFields(JsonElement json, object target)
    {
        DesignerType type = DesignerType.Of(target.GetType());
        foreach (JsonProperty property in json.EnumerateObject())
        {
            // Create deals with this key; here it would be reported as an unknown field.
            if (property.NameEquals(TypeKey))
                continue;
            m_value = property.Value;
            try
            {
                if (!type.TryGetField(property.Name, out DesignerField? field))
                    throw new DesignerDataException($"{DesignerType.Describe(target.GetType())} has no such field for data.");
                object? value = ReadValue(property.Value, field.Type, field.GetValue(target));
                // Reading has moved m_value to the innermost part, but a fault from SetValue
                // concerns the whole field.
                m_value = property.Value;
                field.SetValue(target, value);
            }
            catch (Exception exception) when (exception is DesignerDataException or AssetException)
            {
                // With [1, 2, "x"] for an int[] field, m_value stands at "x" here, so the message
                // points there, while the whole field keeps its old array.
                Faults.Add(Locate(exception));
            }
        }
    }

    /// <param name="current">What the field holds; records keep the parts of it that the text leaves out.</param>
    private object? ReadValue(JsonElement json, Type type, object? current)
    {
        m_value = json;
        Type valueType = Nullable.GetUnderlyingType(type) ?? type;
        // Only nullable values and references to engine objects may be null. For a string field,
        // null goes on to TryRead and ends as a mismatch.
        if (json.ValueKind == JsonValueKind.Null && (valueType != type || type.IsAssignableTo(typeof(EngineObject))))
            return null;
        if (DesignerValues.TryRead(json, valueType, out object? value))
            return value ?? throw Mismatch(valueType);
        // Must come before the switch: an event is written as an array of calls and would
        // otherwise be taken for a list.
        if (valueType.IsAssignableTo(typeof(IDesignerEvent)))
            return ReadEvent(json, valueType);
        return json.ValueKind switch
        {
            JsonValueKind.String when valueType.IsAssignableTo(typeof(EngineObject)) =>
                data.Find(valueType, json.GetString()!)
                ?? throw new DesignerDataException($"There is no {DesignerType.Describe(valueType)} \"{json.GetString()}\"."),
            JsonValueKind.Array => ReadList(json, valueType),
            JsonValueKind.Object when valueType.IsAssignableTo(typeof(IDictionary)) => ReadDictionary(json, valueType),
            JsonValueKind.Object => ReadObject(json, valueType, current),
            _ => ReadWrapped(json, valueType),
        };
    }

    /// <summary>Records with a single field, such as ids, are written as its value alone.</summary>
    private object ReadWrapped(JsonElement json, Type type)
    {
        // The check for engine objects comes first, so that a number in place of an asset's name
        // is a mismatch and doesn't make a new asset.
        if (type.IsAssignableTo(typeof(EngineObject)) || DesignerType.Of(type).Fields is not { Count: 1 } fields)
            throw Mismatch(type);
        object target = DesignerType.Create(type);
        DesignerField field = fields.First();
        field.SetValue(target, ReadValue(json, field.Type, null));
        return target;
    }

    private object ReadObject(JsonElement json, Type type, object? current)
    {
        // A struct stays boxed in this variable, so ReadFields changes the box itself, and the
        // caller stores the finished value in the field.
        object target = Create(json, type, current);
        ReadFields(json, target);
        // Added after its own fields have been read, so assets nested deeper stand before it in
        // the list, and their loaded hooks run first.
        if (target is DataAsset asset)
            InnerAssets.Add(asset);
        return target;
    }

    private object Create(JsonElement json, Type declaredType, object? current)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw Mismatch(declaredType);
        // The named class must be registered and fit the declared type. Only data assets are
        // registered, so a plain record can't choose its class this way.
        Type type = json.TryGetProperty(TypeKey, out JsonElement name) ? data.FindType(name.ToString(), declaredType) : declaredType;
        if (!type.IsAssignableTo(typeof(DataAsset)))
        {
            if (DesignerType.Of(type).Fields.Count == 0)
                throw new DesignerDataException($"{DesignerType.Describe(type)} has no fields for data.");
            // If the field holds a record with X 1 and Y 2, {"X": 5} gives X 5 and Y 2. Working on
            // a copy leaves the old object untouched until the new one replaces it.
            if (current?.GetType() == type)
                return DesignerType.Copy(current);
        }

        return DesignerType.Create(type);
    }

    private IList ReadList(JsonElement json, Type type)
    {
        Type elementType = type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault() ?? throw Mismatch(type);
        Array array = Array.CreateInstance(elementType, json.GetArrayLength());
        // Elements get no current value: a record in a list starts from its constructor, not from
        // the element that stood there before.
        for (int i = 0; i < array.Length; i++)
            array.SetValue(ReadValue(json[i], elementType, null), i);

        // The array itself serves for T[] and for interfaces that arrays implement, such as
        // IReadOnlyList<T>; a List<T> is made and filled below.
        if (type.IsInstanceOfType(array))
            return array;
        IList list = DesignerType.Create(type) as IList ?? throw Mismatch(type);
        foreach (object? element in array)
            list.Add(element);
        return list;
    }

    private object ReadDictionary(JsonElement json, Type type)
    {
        Type[] keyAndValue = type.GetInterface("IDictionary`2")?.GetGenericArguments() ?? throw Mismatch(type);
        IDictionary dictionary = (IDictionary)DesignerType.Create(type);
        foreach (JsonProperty property in json.EnumerateObject())
        {
            m_value = property.Value;
            object key = data.ParseText(property.Name, keyAndValue[0])!;
            // Different texts can mean the same key: for bool keys, "1" and "true" do.
            if (dictionary.Contains(key))
                throw new DesignerDataException("The key occurs twice.");
            dictionary.Add(key, ReadValue(property.Value, keyAndValue[1], null));
        }

        return dictionary;
    }

    private IDesignerEvent ReadEvent(JsonElement json, Type type)
    {
        IDesignerEvent result = (IDesignerEvent)DesignerType.Create(type);
        IList calls = ReadList(json, typeof(DesignerCall[]));
        // Reading the calls has moved m_value into them; a fault in binding is placed at the event
        // as a whole. One call that can't be bound discards the new event, and the field keeps its
        // old one.
        m_value = json;
        foreach (DesignerCall call in calls)
            call.BindTo(result, data);
        return result;
    }

    private DesignerDataException Mismatch(Type type)
    {
        string text = m_value.GetRawText();
        return new DesignerDataException($"{(text.Length > 60 ? text[..60] + "..." : text)} is no {DesignerType.Describe(type)}.");
    }

    private string Locate(Exception exception) => m_source.Locate(m_value, exception.Message);
}
