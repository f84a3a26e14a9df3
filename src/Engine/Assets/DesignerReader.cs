using System.Collections;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// Brings one JSON text into objects with declared designer fields. A field whose value is wrong keeps what it had, and
/// its fault is added to <see cref="Faults"/>.
/// </summary>
internal sealed class DesignerReader : IDisposable
{
    private const string TypeKey = "$type";

    private static readonly JsonDocumentOptions s_options = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly string m_source;
    private readonly ReadOnlyMemory<byte> m_text;
    private readonly DesignerData m_data;
    private readonly JsonDocument m_document;

    /// <summary>Field names and list indices that lead to <see cref="m_value"/>.</summary>
    private readonly List<(string? Name, int Index)> m_path = [];
    private JsonElement m_value;

    /// <exception cref="DesignerDataException">The text is no JSON.</exception>
    public DesignerReader(string source, ReadOnlyMemory<byte> text, DesignerData data)
    {
        m_source = source;
        m_text = text.Span.StartsWith(Encoding.UTF8.Preamble) ? text[3..] : text;
        m_data = data;
        try
        {
            m_document = JsonDocument.Parse(m_text, s_options);
        }
        catch (JsonException exception)
        {
            string message = exception.Message.Split(" LineNumber:")[0];
            throw new DesignerDataException($"{source}({exception.LineNumber + 1}): {message}", exception);
        }
    }

    public List<string> Faults { get; } = [];

    /// <summary>The assets that stand inside the text itself.</summary>
    public List<DataAsset> InnerAssets { get; } = [];

    public void Dispose() => m_document.Dispose();

    /// <summary>Makes the object that the text describes, without its values.</summary>
    public object Create(Type declaredType)
    {
        m_value = m_document.RootElement;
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
        m_value = m_document.RootElement;
        if (m_value.ValueKind == JsonValueKind.Object)
            ReadFields(m_value, target);
        else
            Faults.Add(Locate(Mismatch(target.GetType())));
    }

    public object? Read(Type type) => ReadValue(m_document.RootElement, type, null);

    private void ReadFields(JsonElement json, object target)
    {
        DesignerType type = DesignerType.Of(target.GetType());
        int depth = m_path.Count;
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (property.NameEquals(TypeKey))
                continue;
            m_path.Add((property.Name, 0));
            m_value = property.Value;
            try
            {
                if (!type.TryGetField(property.Name, out DesignerField? field))
                    throw new DesignerDataException($"{DesignerType.Describe(target.GetType())} has no such field for data.");
                object? value = ReadValue(property.Value, field.Type, field.GetValue(target));
                m_value = property.Value;
                field.SetValue(target, value);
            }
            catch (Exception exception) when (exception is DesignerDataException or AssetException)
            {
                Faults.Add(Locate(exception));
            }

            m_path.RemoveRange(depth, m_path.Count - depth);
        }
    }

    /// <param name="current">What the field holds; records keep the parts of it that the text leaves out.</param>
    private object? ReadValue(JsonElement json, Type type, object? current)
    {
        m_value = json;
        Type valueType = Nullable.GetUnderlyingType(type) ?? type;
        if (json.ValueKind == JsonValueKind.Null && (valueType != type || type.IsAssignableTo(typeof(EngineObject))))
            return null;
        if (DesignerValues.TryRead(json, valueType, out object? value))
            return value ?? throw Mismatch(valueType);
        if (valueType.IsAssignableTo(typeof(IDesignerEvent)))
            return ReadEvent(json, valueType);
        return json.ValueKind switch
        {
            JsonValueKind.String when valueType.IsAssignableTo(typeof(EngineObject)) =>
                m_data.Find(valueType, json.GetString()!)
                ?? throw new DesignerDataException($"There is no {DesignerType.Describe(valueType)} \"{json.GetString()}\"."),
            JsonValueKind.Array => ReadList(json, valueType),
            JsonValueKind.Object when valueType.IsAssignableTo(typeof(IDictionary)) => ReadDictionary(json, valueType),
            JsonValueKind.Object => ReadObject(json, valueType, current),
            _ => throw Mismatch(valueType),
        };
    }

    private object ReadObject(JsonElement json, Type type, object? current)
    {
        object target = Create(json, type, current);
        ReadFields(json, target);
        if (target is DataAsset asset)
            InnerAssets.Add(asset);
        return target;
    }

    private object Create(JsonElement json, Type declaredType, object? current)
    {
        if (json.ValueKind != JsonValueKind.Object)
            throw Mismatch(declaredType);
        Type type = json.TryGetProperty(TypeKey, out JsonElement name) ? m_data.FindType(name.ToString(), declaredType) : declaredType;
        if (!type.IsAssignableTo(typeof(DataAsset)))
        {
            if (DesignerType.Of(type).Fields.Count == 0)
                throw new DesignerDataException($"{DesignerType.Describe(type)} has no fields for data.");
            if (current?.GetType() == type)
                return DesignerType.Copy(current);
        }

        return DesignerType.Create(type);
    }

    private IList ReadList(JsonElement json, Type type)
    {
        Type elementType = type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault() ?? throw Mismatch(type);
        Array array = Array.CreateInstance(elementType, json.GetArrayLength());
        for (int i = 0; i < array.Length; i++)
        {
            m_path.Add((null, i));
            array.SetValue(ReadValue(json[i], elementType, null), i);
            m_path.RemoveAt(m_path.Count - 1);
        }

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
            m_path.Add((property.Name, 0));
            m_value = property.Value;
            object key = m_data.ParseText(property.Name, keyAndValue[0])!;
            if (dictionary.Contains(key))
                throw new DesignerDataException("The key occurs twice.");
            dictionary.Add(key, ReadValue(property.Value, keyAndValue[1], null));
            m_path.RemoveAt(m_path.Count - 1);
        }

        return dictionary;
    }

    private IDesignerEvent ReadEvent(JsonElement json, Type type)
    {
        IDesignerEvent result = (IDesignerEvent)DesignerType.Create(type);
        foreach (DesignerCall call in (DesignerCall[])ReadList(json, typeof(DesignerCall[])))
            call.BindTo(result, m_data);
        return result;
    }

    private DesignerDataException Mismatch(Type type)
    {
        string text = m_value.GetRawText();
        return new DesignerDataException($"{(text.Length > 60 ? text[..60] + "..." : text)} is no {DesignerType.Describe(type)}.");
    }

    /// <summary>The message with the source, the line and the path of the value that was being read.</summary>
    private string Locate(Exception exception)
    {
        int line = 1;
        if (m_text.Span.Overlaps(JsonMarshal.GetRawUtf8Value(m_value), out int offset))
            line += m_text.Span[..offset].Count((byte)'\n');
        StringBuilder path = new();
        foreach ((string? name, int index) in m_path)
            path.Append(name is null ? $"[{index}]" : path.Length == 0 ? name : "." + name);
        return $"{m_source}({line}): {path}{(path.Length > 0 ? ": " : "")}{exception.Message}";
    }
}
