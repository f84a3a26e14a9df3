/*
 * Calls the backend functions for a player's profile and hands back each response with a
 * UserProfile in it. Reads go through Ask or Functions.CallAsync, writes through Change, and
 * inputs are made by BuildInput. No state is kept here: Profiles decides what to do with the
 * answers to its own calls, including failed ones.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>Each call answers with the profile as it is afterwards.</summary>
public sealed class ProfileAPI : SocialAPI
{
    public const string GET_PROFILE = "get_profile";
    public const string GET_SELF_PROFILE = "get_self_profile";
    public const string UPDATE_USERNAME_AND_PICTURE = "update_username_and_picture";
    public const string CREATE_USERNAME = "create_username";
    public const string REGISTER_DEVICE = "register_device";
    public const string SET_PROGRESSION = "set_progression";

    [PublicAPI]
    public static Promise<FunctionResponse<UserProfile>> GetProfileAsync(string userId) =>
        Ask<UserProfile>(GET_PROFILE, BuildInput(("user_id", userId)), 10_000);

    /// <summary>
    /// Sends no input, so unlike GetProfileAsync it names no user.
    /// </summary>
    public static Promise<FunctionResponse<UserProfile>> GetSelfProfileAsync() =>
        Functions.CallAsync<UserProfile>(GET_SELF_PROFILE, null, FirebaseFunctionsWrapper.CallVersion_V1, 10_000);

    public static Promise<FunctionResponse<UserProfile>> UpdateUsernameAndPictureAsync(string? username, string? picture) =>
        Change<UserProfile>(UPDATE_USERNAME_AND_PICTURE, WhatIsGiven(("username", username), ("picture", picture)), 5_000);

    public static Promise<FunctionResponse<UserProfile>> CreateUsernameAsync(string? username) =>
        Change<UserProfile>(CREATE_USERNAME, WhatIsGiven(("username", username)), 10_000);

    public static Promise<FunctionResponse<UserProfile>> RegisterDeviceAsync(UserDevice device) =>
        Change<UserProfile>(REGISTER_DEVICE, BuildInput("device", device), 30_000);

    public static Promise<FunctionResponse<UserProfile>> SetProgressionAsync(UserProgression progression) =>
        Change<UserProfile>(SET_PROGRESSION, BuildInput("progression", progression), 10_000);

    /// <summary>
    /// Leaves out null and empty values, so their keys are missing from the input and are not sent
    /// as blanks. The username "Ann" with a null picture gives one entry, username; a name made of
    /// spaces is kept.
    /// </summary>
    private static Dictionary<string, object?> WhatIsGiven(params (string Key, object? Value)[] arguments) =>
        BuildInput([.. arguments.Where(argument => argument.Value is not (null or ""))]);
}
