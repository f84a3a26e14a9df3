/*
 * Holds the player's profile and progression in static fields, backed by a cache, and merges in
 * what the backend answers. Reading CurrentProfile or LocalProgression runs Initialize, which
 * loads the cached values once and starts a refresh. Answers pass through Accept, which guards the
 * name, and then SetSelfProfile, which writes field and cache together. CachedUsername lives apart
 * in the preferences as the name to insist on: RefreshSelfProfileAsync compares it with the
 * backend's and sends it again if they differ.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Social;

/// <summary>The player's own profile, kept in step with the backend. He has one, with a name, even if that never answers.</summary>
public sealed class Profiles : SocialLayer<Profiles>
{
    public const string CONTEXT = "profiles";
    public const string KEY_CURRENT_PROFILE = "current_profile";
    public const string KEY_LOCAL_PROGRESSION = "local_progression";

    private const string CachedUsernameKey = "cached_username_v1";

    private static UserProfile s_profile = new();
    private static UserProgression s_progression = UserProgression.Default();

    public static UserProfile CurrentProfile
    {
        get
        {
            Initialize();
            return s_profile;
        }
    }

    /// <summary>What the device knows, which may be ahead of the backend.</summary>
    public static UserProgression LocalProgression
    {
        get
        {
            Initialize();
            return s_progression;
        }
    }

    /// <summary>The name that the backend should have for the player; a refresh sends it again if it has another.</summary>
    public static string CachedUsername
    {
        get => Preferences.GetString(CachedUsernameKey);
        set
        {
            Preferences.SetString(CachedUsernameKey, value);
            Preferences.Save();
        }
    }

    public static FirebaseAuthWrapper Auth => SDKManager.Instance.Firebase.Auth;

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    public static void Initialize()
    {
        if (IsInitialized)
            return;
        InitializeCache(CONTEXT);
        FirebaseMessagingWrapper messaging = SDKManager.Instance.Firebase.Messaging;
        bool isKnown = Cache.TryGet(KEY_CURRENT_PROFILE, out UserProfile? profile);
        // Both fields are filled before the refresh and the name check start, because those call
        // Initialize again and work on the profile.
        s_profile = profile ?? new UserProfile();
        s_progression = Cache.TryGet(KEY_LOCAL_PROGRESSION, out UserProgression? progression) ? progression : UserProgression.Default();
        RefreshSelfProfileAsync().Forget();
        // A cached profile only has its name checked. Without one, a name is made, the profile is
        // cached, and a push token that is already there is registered at once, since the handler
        // below is not yet attached.
        if (isKnown)
        {
            EnsureValidUsername();
        }
        else
        {
            CreateRandomUsername();
            if (messaging.FCMToken is { Length: > 0 } known)
                RegisterDeviceAsync(GetDevice(known)).Forget();
        }

        messaging.TokenReceived += static token => RegisterDeviceAsync(GetDevice(token)).Forget();
    }

    public static UserProgression GetLocalProgression() => LocalProgression;

    public static UserDevice GetDevice(string token) => new(EngineHost.Current.Platform.Device.UniqueId, token);

    /// <param name="profileJson">The backend's own text of the profile, if there is one.</param>
    public static void SetSelfProfile(UserProfile profile, string? profileJson)
    {
        Initialize();
        s_profile = profile;
        // The backend's text is stored as it came. Callers that have changed the object pass null,
        // so that the cache gets the changed object and not the older text.
        if (string.IsNullOrEmpty(profileJson))
            Cache.Set(KEY_CURRENT_PROFILE, profile);
        else
            Cache.SetRaw(KEY_CURRENT_PROFILE, profileJson);
    }

    /// <summary>Gives a player without a valid name a generated one.</summary>
    public static void CreateRandomUsername()
    {
        EnsureValidUsername();
        SetSelfProfile(CurrentProfile, null);
    }

    public static async Promise RefreshSelfProfileAsync()
    {
        Initialize();
        if (!SDKManager.HasCloud)
            return;
        if (!IsReady())
        {
            await WaitUntilReadyAsync();
            await Promise.Wait(1f);
        }

        FunctionResponse<UserProfile> answer = await ProfileAPI.GetSelfProfileAsync();
        // Taken before Accept, which may write the player's own name into this same object. If the
        // backend has no valid name this is null, so it differs from any cached name and that name
        // is sent again.
        string? backendName = answer.Value is { HasValidUsername: true } named ? named.Username : null;
        Accept(answer);
        if (!answer.IsSuccess)
        {
            CloudLog.Report($"Failed to get profile: {answer.Message}");
            return;
        }

        Log.Message($"RefreshSelfProfileAsync: {CloudLog.Mask(answer.RawValue)}\n{answer.Message}");
        // CachedUsername is read after Accept, which may just have set it to the name of another
        // account. Then it equals the backend's and nothing is sent.
        if (answer.Value is not null && !string.IsNullOrWhiteSpace(CachedUsername) && CachedUsername != backendName)
            UpdateUsernameAsync(CachedUsername).Forget();
    }

    public static async Promise CreateUsernameAsync(string username)
    {
        Initialize();
        Log.Error($"CreateUsernameAsync: {username}");
        // The first name is remembered before the backend answers, so that a refresh can send it
        // if this call fails. A name that is already cached is left alone.
        if (string.IsNullOrWhiteSpace(CachedUsername))
        {
            CachedUsername = username;
            Log.Error($"CachedUsername: {CachedUsername}");
        }

        FunctionResponse<UserProfile> answer = await ProfileAPI.CreateUsernameAsync(username);
        // After a failure or an answer without a profile, the refresh compares names and sends
        // CachedUsername if needed.
        if (answer is { IsSuccess: true, Value: not null })
            Accept(answer);
        else
            RefreshSelfProfileAsync().Forget();
    }

    public static Promise UpdateUsernameAsync(string username) => UpdateUsernameAndPictureAsync(username, null);

    /// <summary>What is null or empty stays as it is. The outcome is sent as a <see cref="UsernameChangedEvent"/>.</summary>
    public static async Promise UpdateUsernameAndPictureAsync(string? username, string? picture)
    {
        // Read before the call, because Accept may replace the profile that holds the old name.
        string oldName = CurrentProfile.Username;
        FunctionResponse<UserProfile> answer = await ProfileAPI.UpdateUsernameAndPictureAsync(username, picture);
        if (answer.IsSuccess)
        {
            Accept(answer);
            // Set only after success, so that refreshes don't insist on a refused name. A change
            // of picture alone leaves it.
            if (!string.IsNullOrEmpty(username))
                CachedUsername = username;
        }

        EventManager.Global.SendEvent(new UsernameChangedEvent(oldName, answer.IsSuccess ? username : oldName, answer.IsSuccess));
    }

    public static async Promise RegisterDeviceAsync(UserDevice device)
    {
        Initialize();
        if (await ProfileAPI.RegisterDeviceAsync(device) is { IsSuccess: true } answer)
            Accept(answer);
    }

    /// <summary>Keeps the progression, and uploads it unless the player has ever been an admin.</summary>
    public static async Promise SetProgressionAsync(UserProgression progression)
    {
        Initialize();
        // Kept in memory and cache first, so the progress stays on the device when the upload is
        // skipped or fails.
        s_progression = progression;
        Cache.Set(KEY_LOCAL_PROGRESSION, progression);
        if (!s_profile.HasValidUsername || Config.Get("AdminModeEnabledAtLeastOnce", false))
            return;
        if (await ProfileAPI.SetProgressionAsync(progression) is { IsSuccess: true } answer)
            Accept(answer);
    }

    private static void EnsureValidUsername()
    {
        if (CurrentProfile.HasValidUsername)
            return;
        s_profile.Username = UserNameGenerator.GenerateUserName();
        CreateUsernameAsync(s_profile.Username).Forget();
    }

    /// <summary>
    /// Without a profile in the answer nothing changes. If the backend has no valid name but the
    /// player has, he keeps his. Otherwise the backend's profile replaces the present one.
    /// CachedUsername follows its name only when a user id that was already known changes; a fresh
    /// profile has a null id, so the first answer leaves the cached name alone.
    /// </summary>
    private static void Accept(FunctionResponse<UserProfile> answer)
    {
        if (answer.Value is not { } profile)
            return;
        if (!profile.HasValidUsername && s_profile.HasValidUsername)
        {
            // Screens wait for a valid name, so the player keeps his until the backend has taken one.
            profile.Username = s_profile.Username;
            // Null and not RawValue: the raw text lacks the name that was just put in, so the
            // cache would lose it.
            SetSelfProfile(profile, null);
            return;
        }

        // An account that he signs in to keeps its name.
        if (profile.HasValidUsername && s_profile.UserId is not null && s_profile.UserId != profile.UserId)
            CachedUsername = profile.Username;
        SetSelfProfile(profile, answer.RawValue);
    }
}
