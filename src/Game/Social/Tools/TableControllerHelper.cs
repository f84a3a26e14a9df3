using System.Globalization;
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Fills the tables with made-up players. Those come from two web services, of which the game names none.</summary>
public static class TableControllerHelper
{
    public const string UserHostKey = "random_user_host";
    public const string StringHostKey = "random_string_host";

    private const string StringQuery = "/strings/?num=1&len=14&digits=on&upperalpha=on&loweralpha=on&unique=on&format=plain&rnd=new";
    private const int MostVainFetches = 20;

    internal static string Now => EngineHost.Current.Clock.LocalNow.ToString(CultureInfo.InvariantCulture);

    public static async Promise FillAllTablesRandomly(int count, int minLevel, int maxLevel)
    {
        for (int i = 0; i < count && HasHost(UserHostKey) && HasHost(StringHostKey); i++)
        {
            if (await GetRandomUser() is not { Results: [var person, ..] } response)
                throw new IOException("No random user has come.");
            person.Login.Uuid = await GetRandomUserName();
            if (!await AddRandomUserLevelProgressionData(response, minLevel, maxLevel) || !await AddRandomUserNameData(response)
                || !await AddRandomUserProfileData(response))
            {
                return;
            }
        }
    }

    /// <summary>The documents are named by their numbers, so a later fill replaces an earlier one.</summary>
    public static async Promise FillUserNamesTableRandomly(int count)
    {
        UserNamesTableController table = new();
        int vainFetches = 0;
        for (int i = 0; i < count && HasHost(UserHostKey);)
        {
            UserNameData record = new() { Id = $"{i}", UserName = (await GetRandomUserAsync())?.Results?.FirstOrDefault()?.Login.Username };
            if (!string.IsNullOrEmpty(record.UserName))
                EngineLog.Error($"User name: {record.UserName}");
            if (string.IsNullOrEmpty(record.UserName) || await table.Exists(record))
            {
                if (++vainFetches == MostVainFetches)
                    throw new IOException($"{MostVainFetches} fetches have brought no new name.");
                continue;
            }

            if (!await Succeeds(table.Update(record, allowCreate: true)))
                return;
            (i, vainFetches) = (i + 1, 0);
        }
    }

    public static void FillProgressionTableRandomly(int count)
    {
        UserLevelProgressionTableController table = new();
        Random random = new((int)TimeUtility.UnixMilliseconds);
        for (int i = 0; i < count; i++)
        {
            string date = GetRandomDate().ToString(CultureInfo.InvariantCulture);
            table.Add(new UserLevelProgressionData { Id = $"{i}", Level = random.Next(1, count), LastSuccess = date }).Forget();
        }
    }

    /// <returns>Whether it was written.</returns>
    public static Promise<bool> AddRandomUserLevelProgressionData(RandomUserNameResponse response, int minLevel, int maxLevel) =>
        Succeeds(new UserLevelProgressionTableController().Update(
            new() { Id = response.Results![0].Login.Uuid, Level = RandomCache.Next(minLevel, maxLevel), LastSuccess = Now }, allowCreate: true));

    /// <inheritdoc cref="AddRandomUserLevelProgressionData"/>
    public static Promise<bool> AddRandomUserNameData(RandomUserNameResponse response) => Succeeds(new UserNamesTableController().Update(
        new() { Id = response.Results![0].Login.Uuid, UserName = WithoutDigits(response.Results[0].Login.Username) }, allowCreate: true));

    /// <inheritdoc cref="AddRandomUserLevelProgressionData"/>
    public static Promise<bool> AddRandomUserProfileData(RandomUserNameResponse response) => Succeeds(new UserProfileTableController().Update(
        new() { Id = response.Results![0].Login.Uuid, ProfilePhotoUrl = response.Results[0].Picture.Thumbnail }, allowCreate: true));

    /// <summary>Up to 28 random letters.</summary>
    public static async Promise<string> GetRandomUserName() =>
        WithoutDigits((await Fetch(StringHostKey, StringQuery))?.Trim() + (await Fetch(StringHostKey, StringQuery))?.Trim());

    /// <inheritdoc cref="GetRandomUserAsync"/>
    public static Promise<RandomUserNameResponse?> GetRandomUser() => GetRandomUserAsync();

    /// <returns>Null after a failure, which is logged.</returns>
    public static async Promise<RandomUserNameResponse?> GetRandomUserAsync() =>
        await Fetch(UserHostKey, "/api/?results=1") is { } json ? JsonSerializer.Deserialize<RandomUserNameResponse>(json) : null;

    /// <summary>Three to seven months ago.</summary>
    public static DateTime GetRandomDate() => EngineHost.Current.Clock.LocalNow.AddMonths(-RandomCache.Next(3, 7)).AddDays(-RandomCache.Next(2, 31));

    [PublicAPI]
    public static async Promise<T?[]> ToArrayAsync<T>(this IReadOnlyList<DocumentSnapshot> snapshot, int countPerFrame)
    {
        var records = new T?[snapshot.Count];
        for (int i = 0; i < records.Length; i++)
        {
            records[i] = snapshot[i].ConvertTo<T>();
            if ((i + 1) % Math.Max(countPerFrame, 1) == 0)
                await Promise.NextFrame();
        }

        return records;
    }

    /// <summary>A failure is logged.</summary>
    internal static async Promise<bool> Succeeds(Task write)
    {
        await write.ToPromise();
        return write.IsCompletedSuccessfully;
    }

    internal static bool HasHost(string key)
    {
        bool isSet = Config.Get(key, "").Length > 0;
        if (!isSet)
            EngineLog.Error($"The setting {key} names no host.");
        return isSet;
    }

    private static string WithoutDigits(string? text) => string.Concat((text ?? "").Where(static c => !char.IsDigit(c) && c != '-'));

    private static async Promise<string?> Fetch(string hostKey, string pathAndQuery)
    {
        if (!HasHost(hostKey))
            return null;
        Task<string> request = Web.GetTextAsync(Config.Get(hostKey, "") + pathAndQuery);
        await request.WhenEnded();
        if (request.IsCompletedSuccessfully)
            return request.Result;
        EngineLog.Error(request.Exception?.InnerException?.Message ?? "The request has timed out.");
        return null;
    }
}
