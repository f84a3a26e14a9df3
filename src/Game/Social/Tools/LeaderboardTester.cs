/*
 * Gives a developer commands that fill, change and empty the tables and show a test picture.
 * Filling in bulk is left to TableControllerHelper, while the other table commands make a
 * controller where they need it. Results go to the log, not to the caller. Commands for the
 * player's own record stop with a log line if nobody is signed in.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Social;

/// <summary>A developer's commands for the three tables.</summary>
public sealed class LeaderboardTester : Component
{
    private const string NoUser = "No user found";
    private const float PictureScale = 10f;

    /// <summary>
    /// Made by the first TestProfilePicture and used again by later ones.
    /// </summary>
    private RawImage? m_profilePicture;

    public static IFirebaseUser? CurrentUser => SDKManager.Instance.Firebase.Auth.CurrentUser;

    /// <summary>A portrait of the service for made-up people, unless it is set.</summary>
    public string ProfilePictureUrl
    {
        // Put together at each read until a value is set, so it follows the configured host.
        // Without a host just the path is left.
        get => field ?? Config.Get(TableControllerHelper.UserHostKey, "") + "/api/portraits/thumb/women/51.jpg";
        set;
    }

    public async Promise ClearTables()
    {
        EngineLog.Error("Start ClearTables");
        // Stops at the first table that can't be emptied and leaves the later ones untouched. The
        // closing line is then missing from the log.
        if (await Clear(new UserNamesTableController())
            && await Clear(new UserLevelProgressionTableController())
            && await Clear(new UserProfileTableController()))
        {
            EngineLog.Error("End ClearTables");
        }
    }

    /// <summary>
    /// Returns at once while the filling goes on, so the caller doesn't learn when it ends.
    /// </summary>
    public void FillAllTablesRandomly(int count, int minLevel, int maxLevel) => TableControllerHelper.FillAllTablesRandomly(count, minLevel, maxLevel).Forget();

    [PublicAPI]
    public void FillProgressionTableRandomly(int count) => TableControllerHelper.FillProgressionTableRandomly(count);

    [PublicAPI]
    public void FillUserNamesTableRandomly(int count) => TableControllerHelper.FillUserNamesTableRandomly(count).Forget();

    public async Promise AddUserLevelProgressionData()
    {
        // The id is fixed, so running this again replaces the same document instead of adding
        // another.
        UserLevelProgressionData record = new() { Id = "987", Level = 1, LastSuccess = TableControllerHelper.Now };
        if (await TableControllerHelper.Succeeds(new UserLevelProgressionTableController().Update(record, allowCreate: true)))
            EngineLog.Info("Success");
    }

    public async Promise AddUserNameEntry()
    {
        if (CurrentUser is not { } user)
        {
            EngineLog.Error(NoUser);
            return;
        }

        Task write = new UserNamesTableController().Add(new UserNameData { Id = user.UserId, UserName = "Test Otter" });
        // Waits for the end first, because the lines below read the outcome from the task itself.
        await write.WhenEnded();
        EngineLog.Error(write.IsCompletedSuccessfully ? "Added user" : "Failed to add.");
        // A task has an exception only if it failed, so after a success the loop runs over an
        // empty list.
        foreach (Exception cause in write.Exception?.InnerExceptions ?? [])
            EngineLog.Error(cause.Message);
    }

    [PublicAPI]
    public async Promise UpdateUserName(string newUserName)
    {
        if (CurrentUser is not { } user)
        {
            EngineLog.Error(NoUser);
            return;
        }

        UserNamesTableController table = new();
        // Get gives null both for a player without a record and for a failed read. Either way a
        // new record is made under his id, which Update needs to find the document.
        UserNameData record = await table.Get(user.UserId).ToPromise() ?? new UserNameData { Id = user.UserId };
        record.UserName = newUserName;
        await table.Update(record, allowCreate: true).ToPromise();
    }

    /// <summary>Does nothing: progression goes through the profile.</summary>
    [PublicAPI]
    public Promise UpdateLevelProgression(int level) => Promise.Resolved();

    /// <summary>Shows the picture, much enlarged, in the top left corner.</summary>
    public async Promise TestProfilePicture()
    {
        Texture? texture = await new ImageLoader().LoadImageAsync(ProfilePictureUrl);
        // The screen is built once. Later calls only exchange the picture and its size, so no
        // second screen is laid over the first.
        m_profilePicture ??= Transform.AddScreen("Test picture", CanvasOrder.Warning).Transform.AddRect("Picture", Vector2.Zero, Vector2.Zero)
            .SceneObject.AddComponent<RawImage>();
        m_profilePicture.Picture = texture;
        // The size is the texture's own times ten, so 48 by 48 becomes 480 by 480. Without a
        // texture it is zero.
        RectTransform rect = m_profilePicture.RectTransform;
        (rect.Pivot, rect.SizeDelta) = (Vector2.UnitY, new Vector2(texture?.Width ?? 0, texture?.Height ?? 0) * PictureScale);
        rect.Pin(Alignment.TopLeft);
    }

    private static async Promise<bool> Clear<T>(TableController<T> table)
        where T : class, IFirestoreData
    {
        // GetAll gives null while the backend isn't there, and that counts as a failure. A table
        // without documents skips the loop and counts as cleared.
        if (await table.GetAll().ToPromise() is not { } documents)
            return false;
        foreach (DocumentSnapshot document in documents)
        {
            // Deletes one document at a time and ends at the first failure. What has been deleted
            // by then stays deleted, and another run goes on with the rest.
            if (!await TableControllerHelper.Succeeds(table.Delete(document.Id)))
                return false;
        }

        return true;
    }
}
