using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>The save "default", which holds all that the game remembers of the player. Its first use reads it.</summary>
public static class GlobalSave
{
    private static JsonSaveFile? s_currentFile;
    private static bool s_isHeld;

    public static JsonSaveFile CurrentFile => s_currentFile ??= Open();

    public static bool IsDirty => CurrentFile.IsDirty;

    public static int ReadInt(string name) => CurrentFile.ReadInt(name);

    public static long ReadLong(string name) => CurrentFile.ReadLong(name);

    public static float ReadFloat(string name) => CurrentFile.ReadFloat(name);

    public static bool ReadBool(string name) => CurrentFile.ReadBool(name);

    public static string? ReadString(string name) => CurrentFile.ReadString(name);

    public static void WriteInt(string name, int val) => CurrentFile.WriteInt(name, val);

    public static void WriteLong(string name, long val) => CurrentFile.WriteLong(name, val);

    public static void WriteFloat(string name, float val) => CurrentFile.WriteFloat(name, val);

    public static void WriteBool(string name, bool val) => CurrentFile.WriteBool(name, val);

    public static void WriteString(string name, string val) => CurrentFile.WriteString(name, val);

    public static bool HasKey(string key) => CurrentFile.HasKey(key);

    public static bool DeleteKey(string key) => CurrentFile.DeleteKey(key);

    public static void GetKeys(List<string> keys) => CurrentFile.GetKeys(keys);

    /// <summary>Writes what has changed, the device's preferences first.</summary>
    public static void SaveToDisk()
    {
        if (s_isHeld)
            return;
        EngineHost.Current.Platform.Preferences.Save();
        CurrentFile.SaveToDisk();
    }

    /// <summary>Puts off the saves that the action asks for until it ends, so that the disk gets all of it in one write.</summary>
    public static void SaveTogether(Action change)
    {
        bool wasHeld = s_isHeld;
        s_isHeld = true;
        try
        {
            change();
        }
        finally
        {
            s_isHeld = wasHeld;
            SaveToDisk();
        }
    }

    /// <inheritdoc cref="JsonSaveFile.SaveInBackground"/>
    public static void SaveInBackground()
    {
        if (s_isHeld)
            return;
        EngineHost.Current.Platform.Preferences.SaveInBackground();
        CurrentFile.SaveInBackground();
    }

    /// <summary>Forgets the player at once; the device's preferences stay.</summary>
    public static void DeleteAll()
    {
        CurrentFile.Clear();
        CurrentFile.SaveToDisk();
    }

    private static JsonSaveFile Open()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_currentFile = null);
        JsonSaveFile file = new("default");
        file.Open(read: true);
        return file;
    }
}
