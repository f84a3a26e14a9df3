/*
 * Draws random names from the UsernameDatabase asset, which is asked for anew at each use.
 */
using Tallbrook.Engine.Loop;

namespace Tallbrook.Social;

/// <summary>Names new players and made-up opponents.</summary>
public static class UserNameGenerator
{
    public static UsernameDatabase Database => EngineHost.Current.Assets.Get<UsernameDatabase>(nameof(UsernameDatabase));

    public static string GenerateUserName() => Database.GetRandomUsername();
}
