using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social;

/// <summary>The names that the game hands out, and the tools of whoever keeps the list.</summary>
public sealed class UsernameDatabase : DataAsset
{
    [Designer]
    public List<string> Usernames { get; set; } = [];

    public string GetRandomUsername() => Usernames[RandomCache.Next(0, Usernames.Count)];

    /// <param name="text">Names with one space between them.</param>
    [PublicAPI]
    public void AddUsernames(string text) => Usernames.AddRange(text.Split(' ').Where(Check));

    [PublicAPI]
    public void ValidateNames()
    {
        for (int i = Usernames.Count - 1; i >= 0; i--)
        {
            if (!Check(Usernames[i]))
                Usernames.RemoveAt(i);
        }
    }

    [PublicAPI]
    public void RemoveDuplicates() => Usernames = [.. Usernames.Distinct()];

    /// <summary>Writes the list to the log, to be copied from there.</summary>
    [PublicAPI]
    public void SaveUserNamesAsJson() => EngineLog.Error(JsonSerializer.Serialize(Usernames));

    private static bool Check(string name)
    {
        ValidationResult result = NameValidator.Validate(name, ValidationSettings.UserName);
        if (!result.IsValid)
            EngineLog.Error($"Username {name} is invalid. Error: {result.Message}");
        return result.IsValid;
    }
}
