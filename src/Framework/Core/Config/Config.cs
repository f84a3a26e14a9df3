using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The game's values by name: settings, counters, states of features. They are stored as texts in several repositories.
/// A read takes the first usable answer, a write goes to every repository that accepts its flags. Main thread only.
/// </summary>
public static class Config
{
    private static readonly HashSet<string> s_reported = [];

    private const string NullText = "_null_";

    private static List<IConfigRepo>? s_repos;
    private static ConfigNotificationManager s_notifications = new();

    /// <summary>In the order in which they are asked.</summary>
    public static IReadOnlyList<IConfigRepo> Repos
    {
        get
        {
            Initialize();
            return s_repos;
        }
    }

    /// <summary>Sets up the save file and the memory of this run. The first use of any value does it as well.</summary>
    [MemberNotNull(nameof(s_repos))]
    public static void Initialize()
    {
        if (s_repos is not null)
            return;
        s_repos = new List<IConfigRepo>(8) { new DiskSaveConfigRepository(), new RuntimeConfigRepository() };
        s_notifications = new ConfigNotificationManager();
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_repos = null);
    }

    public static void AddRepo(IConfigRepo repo)
    {
        Initialize();
        int place = s_repos.FindIndex(r => r.Order > repo.Order);
        s_repos.Insert(place < 0 ? s_repos.Count : place, repo);
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static T? Get<T>(string key, T? defaultValue = default, ConfigFlags flags = ConfigFlags.Persistent) =>
        TryGet(key, flags, out T? value) ? value : defaultValue;

    public static bool TryGet<T>(string key, [MaybeNullWhen(false)] out T value) => TryGet(key, ConfigFlags.Default, out value);

    /// <summary>A stored text that is no T is reported, and the next repository is asked.</summary>
    public static bool TryGet<T>(string key, ConfigFlags flags, [MaybeNullWhen(false)] out T value)
    {
        CheckKey(key);
        Initialize();
        foreach (IConfigRepo repo in s_repos)
        {
            if (repo is IConfigReader reader && (flags & repo.RequiredReadFlags) == repo.RequiredReadFlags && TryGetFromRepo(reader, key, out value))
                return true;
        }

        value = default;
        return false;
    }

    public static bool TryGetFromRepo<T>(IConfigReader reader, string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (!reader.TryRead(key, out string? text))
            return false;
        try
        {
            return Deserialize(key, text, out value);
        }
        catch (InvalidOperationException exception)
        {
            ReportOnce($"Failed to parse config value for key {key} to type {typeof(T).Name}, {text}", exception);
            return false;
        }
    }

    /// <summary>The text as which the value is stored, which is the same under every key.</summary>
    public static string Serialize<T>(string key, T value) => TypeConverter.Convert<T, string>(value);

    /// <exception cref="InvalidOperationException">The text is no T.</exception>
    public static bool Deserialize<T>(string key, string strVal, out T value)
    {
        value = TypeConverter.Convert<string, T>(strVal);
        return true;
    }

    /// <summary>
    /// Writes the value and tells the key's listeners if reading gives another one than before. Misuse is logged and
    /// changes nothing.
    /// </summary>
    public static void Set<T>(string key, T value, ConfigFlags flags = ConfigFlags.Default)
    {
        if (string.IsNullOrWhiteSpace(key))
        {
            EngineLog.Exception(new ArgumentException($"Key cannot be null or whitespace. (value: {value})", nameof(key)));
            return;
        }

        if (value is null)
        {
            EngineLog.Exception(new ArgumentNullException($"Value cannot be null for key {key}. Writing string \"{NullText}\" instead."));
            Set(key, NullText, flags);
            return;
        }

        bool oldExists = TryGet(key, flags, out T? old);
        if (oldExists && !flags.HasFlag(ConfigFlags.Override))
        {
            EngineLog.Warning($"Config value for key {key} already exists and override flag is not set");
            return;
        }

        string text = Serialize(key, value);
        (IConfigWriter? first, IConfigWriter? last) = SetInternal(key, text, flags);
        bool newExists = TryGet(key, flags, out T? now);
        bool isAdded = newExists && !oldExists;
        bool isChanged = newExists && oldExists && !EqualityComparer<T>.Default.Equals(old, now);
        if (isAdded || isChanged)
        {
            if (flags.HasFlag(ConfigFlags.Notify))
                s_notifications.NotifyValueChanged(key, now!);
            return;
        }

        // The texts are compared because they can be shorter than the value.
        if (newExists && Serialize(key, now) == text)
            return;
        string source = TryGetReaderRepo(key, out IConfigReader? reader) ? reader.GetType().Name : "an unknown source";
        EngineLog.Warning(
            $"Config value for key {key} was set to {value} but it's overridden as {now} by {source}. "
            + $"Old value exists: {oldExists}, New value exists: {newExists}, Value added: {isAdded}, Value changed: {isChanged}, "
            + $"Flags: {flags.ToNames()}, first written repo: {first?.GetType()}, last written repo: {last?.GetType()}");
    }

    /// <summary>Writes the text to all repositories that the flags allow, without looking at what is there.</summary>
    /// <returns>The first and the last repository written to.</returns>
    public static (IConfigWriter? First, IConfigWriter? Last) SetInternal(string key, string strVal, ConfigFlags flags)
    {
        IConfigWriter? first = null;
        IConfigWriter? last = null;
        Initialize();
        foreach (IConfigRepo repo in s_repos)
        {
            if (repo is not IConfigWriter writer || !flags.HasFlag(repo.RequiredFlags))
                continue;
            writer.Write(key, strVal, flags);
            first ??= writer;
            last = writer;
        }

        return (first, last);
    }

    /// <summary>Reads, changes and writes a value.</summary>
    public static void Transaction<T>(string key, Func<T?, T> action, T? defaultValue, ConfigFlags flags = ConfigFlags.Default) =>
        Set(key, action(Get(key, defaultValue, flags)), flags);

    /// <summary>Whether any repository has the key, whatever flags it asks for.</summary>
    public static bool Exists(string key)
    {
        CheckKey(key);
        Initialize();
        foreach (IConfigRepo repo in s_repos)
        {
            if (repo is IConfigReader reader && reader.KeyExists(key))
                return true;
        }

        return false;
    }

    /// <returns>Whether the key was there and is gone; repositories that can't be written to keep theirs.</returns>
    public static bool Delete(string key)
    {
        bool wasThere = Exists(key);
        foreach (IConfigRepo repo in Repos)
            (repo as IConfigWriter)?.Delete(key);
        return wasThere && !Exists(key);
    }

    /// <summary>Empties the memory of this run, which would otherwise answer for keys that the save has lost.</summary>
    public static void ForgetRuntimeValues()
    {
        foreach (RuntimeConfigRepository repo in Repos.OfType<RuntimeConfigRepository>())
            repo.Map.Clear();
    }

    /// <summary>The repository that answers for the key, whatever flags it asks for.</summary>
    public static bool TryGetReaderRepo(string key, [NotNullWhen(true)] out IConfigReader? readerRepo)
    {
        readerRepo = Repos.OfType<IConfigReader>().FirstOrDefault(r => r.TryRead(key, out _));
        return readerRepo is not null;
    }

    /// <param name="invokeImmediately">Calls the listener with the present value first, if there is one.</param>
    public static void AddListener<T>(string key, Action<T> listener, bool invokeImmediately = true)
    {
        Initialize();
        s_notifications.AddListener(key, listener, invokeImmediately);
    }

    public static void RemoveListener<T>(string key, Action<T> listener) => s_notifications.RemoveListener(key, listener);

    /// <summary>Lets a repository announce a value that it has just received; it counts only if reads now give it.</summary>
    public static void NotifyValueAvailable(IConfigRepo repo, string key, string value)
    {
        try
        {
            if (!TryGetReaderRepo(key, out IConfigReader? reader) || reader == repo)
                s_notifications.NotifyValueChanged(key, value);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException($"Failed to notify listeners for key {key} with value {value}", exception));
        }
    }

    /// <summary>Whether values of the type can be kept here: all but engine objects.</summary>
    public static bool IsValidType<T>() => !typeof(T).IsAssignableTo(typeof(EngineObject));

    private static void CheckKey(string key)
    {
        if (string.IsNullOrWhiteSpace(key))
            throw new ArgumentException("Key cannot be null or whitespace.", nameof(key));
    }

    /// <summary>A damaged value may be read in every frame.</summary>
    private static void ReportOnce(string message, Exception cause)
    {
        if (s_reported.Count == 0)
            StaticLifetimeUtility.RegisterDisposeCallback(s_reported.Clear);
        if (s_reported.Add(message))
            EngineLog.Exception(new FormatException(message, cause));
    }
}
