using System.Reflection;
using System.Text;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>
/// Makes the data assets from their JSON files and applies the data that other documents carry. Texts may come from
/// anywhere: they create only registered classes and set only declared designer fields.
/// </summary>
public sealed class DesignerData : IAssetLoader
{
    private const string SubFolder = "data";

    private readonly AssetStore m_assets;
    private readonly FileLoader m_files;
    private readonly Dictionary<string, Type> m_types = new(StringComparer.Ordinal);

    /// <summary>The assets being read, so that assets can refer to each other in a circle.</summary>
    private readonly Dictionary<string, DataAsset> m_openAssets = new(StringComparer.Ordinal);
    private readonly List<DataAsset> m_finishedAssets = [];
    private readonly Dictionary<Type, ComponentData?> m_componentData = [];

    public DesignerData(AssetStore assets)
    {
        m_assets = assets;
        m_files = new FileLoader(Path.Combine(assets.Folder, SubFolder), ".json", ReadFile);
        Register(typeof(DesignerData).Assembly);
    }

    public IEnumerable<string> Names => m_files.Names;

    /// <summary>Lets data name the assembly's classes of data assets.</summary>
    /// <exception cref="InvalidOperationException">Two of the classes have the same name.</exception>
    public void Register(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(DataAsset)) && !type.IsAbstract && !type.IsGenericTypeDefinition && !m_types.TryAdd(type.Name, type))
                throw new InvalidOperationException($"Data can't tell {type.FullName} from {m_types[type.Name].FullName}.");
        }
    }

    /// <summary>Faults in single fields are logged; such a field keeps what the code gave it.</summary>
    /// <exception cref="DesignerDataException">The file as a whole can't be read.</exception>
    public EngineObject Load(string name)
    {
        if (m_openAssets.TryGetValue(name, out DataAsset? open))
            return open;
        bool isOutermost = m_openAssets.Count == 0;
        try
        {
            return m_files.Load(name);
        }
        finally
        {
            if (isOutermost)
            {
                m_openAssets.Clear();
                FinishAssets();
            }
        }
    }

    /// <summary>Makes an object of a registered class and fills it.</summary>
    /// <inheritdoc cref="Fill"/>
    public T Create<T>(string className, string json, string source)
        where T : DataAsset
    {
        T created = (T)DesignerType.Create(FindType(className, typeof(T)));
        Fill(created, json, source);
        return created;
    }

    /// <summary>Sets the fields that the text names and leaves the others alone; an asset's loaded hook runs afterwards.</summary>
    /// <param name="source">Names the text in messages.</param>
    /// <exception cref="DesignerDataException">Something in the text doesn't fit; the message lists all of it.</exception>
    public void Fill(object target, string json, string source)
    {
        using DesignerReader reader = new(source, Encoding.UTF8.GetBytes(json), this);
        reader.Fill(target);
        if (reader.Faults.Count > 0)
            throw new DesignerDataException(string.Join(Environment.NewLine, reader.Faults));
        m_finishedAssets.AddRange(reader.InnerAssets);
        if (target is DataAsset asset)
            m_finishedAssets.Add(asset);
        FinishAssets();
    }

    /// <summary>
    /// The value of a field as a text alone: strings and names of enumerations as they are, true and false also as 1 and
    /// 0, everything else as in data files.
    /// </summary>
    /// <exception cref="DesignerDataException">The text is no such value.</exception>
    public object? ParseText(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(bool) && ParseBool(text) is { } flag)
            return flag;
        if (type.IsEnum)
            return DesignerValues.ParseEnum(text, type) ?? throw new DesignerDataException($"\"{text}\" is no {type.Name}.");
        using DesignerReader reader = new($"\"{text}\"", Encoding.UTF8.GetBytes(text), this);
        return reader.Read(type);
    }

    /// <summary>Gives a new component what data has for its class, which for most is nothing.</summary>
    internal void SetUp(Component component)
    {
        Type type = component.GetType();
        if (!m_componentData.TryGetValue(type, out ComponentData? data))
            m_componentData[type] = data = (ComponentData?)Find(typeof(ComponentData), ComponentData.Folder + type.Name);
        data?.Fill(component);
    }

    internal EngineObject? Find(Type type, string name) => m_assets.Find(type, name);

    /// <exception cref="DesignerDataException">No class of that name is registered, or it is no such type.</exception>
    internal Type FindType(string className, Type baseType)
    {
        if (!m_types.TryGetValue(className, out Type? type) || !type.IsAssignableTo(baseType))
            throw new DesignerDataException($"Data can't make a {DesignerType.Describe(baseType)} of the class \"{className}\".");
        return type;
    }

    private static bool? ParseBool(string text) => text switch
    {
        "1" => true,
        "0" => false,
        _ => bool.TryParse(text, out bool value) ? value : null,
    };

    private DataAsset ReadFile(string name, string path)
    {
        string source = $"{SubFolder}/{name}.json";
        byte[] text = PatientFile.ReadAllBytes(path);
        if (name.StartsWith(ComponentData.Folder, StringComparison.Ordinal))
            return new ComponentData(Encoding.UTF8.GetString(text), source, this) { Name = name[ComponentData.Folder.Length..] };
        using DesignerReader reader = new(source, text, this);
        DataAsset asset = (DataAsset)reader.Create(typeof(DataAsset));
        asset.Name = name[(name.LastIndexOf('/') + 1)..];
        m_openAssets.Add(name, asset);
        reader.Fill(asset);
        foreach (string fault in reader.Faults)
            EngineLog.Error(fault, asset);
        foreach (DataAsset inner in reader.InnerAssets)
            inner.Name = asset.Name;
        m_finishedAssets.AddRange(reader.InnerAssets);
        m_finishedAssets.Add(asset);
        return asset;
    }

    /// <summary>Runs the loaded hooks; what an asset refers to comes before it.</summary>
    private void FinishAssets()
    {
        DataAsset[] assets = [.. m_finishedAssets];
        m_finishedAssets.Clear();
        foreach (DataAsset asset in assets)
        {
            try
            {
                asset.OnLoaded();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, asset);
            }
        }
    }
}
