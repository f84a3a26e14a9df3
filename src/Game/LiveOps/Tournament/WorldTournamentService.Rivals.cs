/*
 * Keeps the rows of the player and his rivals. SourceTournamentUsers holds the stored progress,
 * while GetTournamentUsersAsync returns copies with idle progress added, and rank and score are
 * taken from those. Rows come from the save or from GenerateUsers, and both ways end in SetUsers,
 * which announces them. A won level changes them through UpdateProgressionAsync, without that
 * announcement.
 */
using System.Text.Json;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Social;

namespace Tallbrook.LiveOps;

public sealed partial class WorldTournamentService
{
    private const int NoCap = -1;

    /// <summary>Raised when the rows have been loaded or made.</summary>
    public event Action? OnTournamentUsersGenerated;

    /// <summary>The rows as they are saved; null until there are any.</summary>
    public List<TournamentUser>? SourceTournamentUsers { get; private set; }

    public Promise<string> GetUserNameAsync() => UsernameController.Instance.GetUsernameAsync();

    /// <summary>The rows as the player sees them, the best first.</summary>
    public async Promise<List<TournamentUser>> GetTournamentUsersAsync()
    {
        string userName = await GetUserNameAsync();
        if (SourceTournamentUsers is null)
            LoadTournamentUsers();
        // Still null if no tournament may begin or the new rows are not ready, and the result is
        // then empty. The copy keeps idle progress out of the source: a row with 12 and 3 idle
        // shows 15 but stays at 12, so the next call doesn't add the 3 twice.
        return LiveOpsUserUtility.Sort((SourceTournamentUsers ?? []).Select(row => row with { CurrentProgression = row.CurrentProgression + GetIdle(row) }));

        int GetIdle(TournamentUser row) =>
            LiveOpsUserUtility.GetIdleProgression(
                SourceTournamentUsers, CurrentEvent?.UserBehaviourCollection, userName, EventStartTimeString, EventEndTime, row);
    }

    /// <summary>From 1. Who has no row is last.</summary>
    public async Promise<int> GetRankAsync(string userName) => LiveOpsUserUtility.GetRank(await GetTournamentUsersAsync(), userName);

    public async Promise<int> GetUserProgression()
    {
        string userName = await GetUserNameAsync();
        List<TournamentUser> rows = await GetTournamentUsersAsync();
        // ElementAtOrDefault accepts an index outside the list, where an indexer would throw.
        return rows.ElementAtOrDefault(LiveOpsUserUtility.IndexOf(rows, userName)).CurrentProgression;
    }

    /// <summary>Saved rows are always taken; new ones are made only while a tournament may begin.</summary>
    public void LoadTournamentUsers()
    {
        // New rows are not awaited, so SourceTournamentUsers may still be null on return;
        // OnTournamentUsersGenerated tells when they are there.
        if (ReadSavedUsers() is { } saved)
            SetUsers(saved);
        else if (CanStartEvent())
            GenerateUsers().Forget();
    }

    /// <summary>
    /// Replaces any saved rows and needs a current definition. It doesn't check whether a
    /// tournament may begin; that is up to the caller.
    /// </summary>
    public async Promise GenerateUsers()
    {
        TournamentUser player = LiveOpsUserUtility.GenerateUser(null, await GetUserNameAsync());
        List<TournamentUser> rows = [.. LiveOpsUserUtility.GenerateUsersUnique(CurrentEvent!.UserBehaviourCollection, player), player];
        // Saved unsorted, which does no harm because ReadSavedUsers sorts after loading.
        Config.Set(UserDataKey, JsonSerializer.Serialize(rows));
        SetUsers(LiveOpsUserUtility.Sort(rows));
    }

    /// <summary>Gives the player the cups of one level, and lets every rival move once.</summary>
    public async Promise UpdateProgressionAsync(int cups)
    {
        string userName = await GetUserNameAsync();
        if (SourceTournamentUsers is not { } rows || CurrentEvent is not { } definition)
            return;
        // The player moves first, since his new total goes into the rivals' update.
        int total = LiveOpsUserUtility.UpdateUserProgression(rows, userName, cups, NoCap);
        LiveOpsUserUtility.UpdateBotProgression(
            ref rows, definition.UserBehaviourCollection, userName, total, UserDataKey, LiveOpsUserUtility.ByGroup, order: true, NoCap);
        // The update takes the list by ref and may put another in its place, so it is stored back.
        SourceTournamentUsers = rows;
    }

    public void OnUserNameChanged(string oldUserName, string? newUserName)
    {
        if (SourceTournamentUsers is { } rows)
            LiveOpsUserUtility.Rename(UserDataKey, rows, oldUserName, newUserName);
    }

    public void OnEventReceived(ref UsernameChangedEvent evt) => OnUserNameChanged(evt.OldUserName, evt.UserName);

    private static List<TournamentUser>? ReadSavedUsers() => LiveOpsUserUtility.Load(UserDataKey) is { } rows ? LiveOpsUserUtility.Sort(rows) : null;

    private void SetUsers(List<TournamentUser> rows)
    {
        // Set before the event is raised, so that a listener asking for the rows gets the new
        // ones.
        SourceTournamentUsers = rows;
        OnTournamentUsersGenerated?.Invoke();
    }
}
