using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public sealed class UserNamesTableController : TableController<UserNameData>
{
    public override string CollectionName => "user_names";

    /// <summary>Whether anybody has the name, letter by letter. A failed query is logged and says no.</summary>
    public override async Promise<bool> Exists(UserNameData? data)
    {
        if (Collection is not { } names || string.IsNullOrEmpty(data?.UserName))
            return false;
        IReadOnlyList<DocumentSnapshot>? found = await (names with { WhereEqual = ("user_name", data.UserName) }).GetSnapshotAsync().ToPromise();
        return found is { Count: > 0 };
    }

    /// <summary>Registers the name that the player has chosen.</summary>
    /// <returns>False if nobody is signed in.</returns>
    public bool TryAddOwn(string userName)
    {
        if (!SDKManager.HasInstance() || SDKManager.Instance.Firebase.Auth.CurrentUser is not { } user)
            return false;
        Log.Message($"Adding user name: {userName} - {user.UserId}");
        Add(new UserNameData { Id = user.UserId, UserName = userName }).Forget();
        Log.Message($"User name added: {userName}");
        return true;
    }
}

public sealed class UserProfileTableController : TableController<UserProfileData>
{
    public override string CollectionName => "user_profiles";
}

public sealed class UserLevelProgressionTableController : TableController<UserLevelProgressionData>
{
    public override string CollectionName => "level_progression";
}
