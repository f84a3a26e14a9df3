using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social;

/// <summary>Where the rest of the game asks for the player's name. From its first use on it hears wishes to change it.</summary>
public sealed class UsernameController : IEventHandler<UserDataChangeRequestEvent>
{
    private static UsernameController? s_instance;

    private UsernameController()
    {
        EventManager.Global.AddListener(this, Priority.Critical);
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
    }

    public static UsernameController Instance => s_instance ??= new UsernameController();

    public static void SetUserData(string? userName, string? picture) => Profiles.UpdateUsernameAndPictureAsync(userName, picture).Forget();

    /// <summary>Waits until the player has a valid name, which he has from the start unless a tool has taken it away.</summary>
    /// <param name="waitUntilUsernameFetched">Makes no difference: a valid name is never empty.</param>
    public async Promise<string> GetUsernameAsync(bool waitUntilUsernameFetched = false)
    {
        await Promise.WaitUntil(static () => Profiles.CurrentProfile.HasValidUsername);
        return Profiles.CurrentProfile.Username;
    }

    public void OnEventReceived(ref UserDataChangeRequestEvent evt) => SetUserData(evt.UserName, evt.Picture);
}
