/*
 * Keeps users and their linked outside accounts in a JSON tree and tracks who is signed in.
 * Sign-in, sign-out and linking run through cloud.Answer. Sign-ins and sign-outs that change the
 * user end in Become, which stores the choice, swaps the current user and raises both events.
 * Linking and unlinking go through Relink, which stores the links and refreshes the user object.
 * RestoreUser brings back the stored user without raising an event.
 */
using System.Text.Json.Nodes;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>The users, their outside accounts and who of them is signed in.</summary>
internal sealed class LocalAuth(LocalCloud cloud, JsonTree accounts) : ICloudAuth
{
    /// <summary>
    /// Volatile because CurrentUser reads it directly, outside cloud.Answer, and should see the
    /// latest user from whatever thread.
    /// </summary>
    private volatile User? m_current;
    private Action? m_stateChanged;
    private Action? m_idTokenChanged;

    public event Action? StateChanged
    {
        add
        {
            m_stateChanged += value;
            // A new handler is told the state once on subscribing, even if nobody is signed in.
            // The others aren't called again.
            _ = cloud.Answer("auth_state", () => value?.Invoke());
        }

        remove => m_stateChanged -= value;
    }

    public event Action? IdTokenChanged
    {
        add
        {
            m_idTokenChanged += value;
            // Unlike StateChanged, a new handler hears nothing at first while nobody is signed in,
            // as there is no token then.
            if (m_current is not null)
                _ = cloud.Answer("auth_state", () => value?.Invoke());
        }

        remove => m_idTokenChanged -= value;
    }

    public IFirebaseUser? CurrentUser => m_current;

    /// <summary>
    /// Does nothing if somebody is signed in already. The stored id counts only if its user record
    /// still exists.
    /// </summary>
    public void RestoreUser() =>
        m_current ??= accounts.Find("current").AsText() is { } id && accounts.Find("users", id) is JsonObject ? new User(this, id) : null;

    /// <summary>A random text that is made once.</summary>
    public string GetLastingText(string name) => accounts.Find(name).AsText() ?? (string)(accounts.Edit()[name] = LocalCloud.NewId(32))!;

    /// <summary>
    /// Whoever is signed in stays so, and no event is raised. Otherwise a new user is made, and the
    /// commit in Become stores him along with the choice.
    /// </summary>
    public Task<IFirebaseUser?> SignInAnonymouslyAsync() => cloud.Answer<IFirebaseUser?>("sign_in", () => m_current ?? Become(AddUser()));

    public Task<IFirebaseUser> SignInWithCredentialAsync(Credential credential) => cloud.Answer<IFirebaseUser>("sign_in_with_credential", () =>
    {
        LinkedIdentity identity = Verify(credential);
        // A known account leads back to its user. An unknown one gets a new user, even if somebody
        // else is signed in at the time; Link is the way to add it to him.
        if (FindOwner(identity) is not { } id)
            accounts.Edit("users", id = AddUser(), "providers")[identity.ProviderId] = identity.UserId;
        return Become(id)!;
    });

    public void SignOut() => _ = cloud.Answer("sign_out", () => Become(null));

    private string AddUser()
    {
        string id = LocalCloud.NewId();
        accounts.Edit("users", id)["created"] = cloud.NowMs;
        return id;
    }

    private User? Become(string? id)
    {
        accounts.Edit()["current"] = id;
        // Stored before the user is swapped and the handlers run, so a failed write leaves the
        // current user as he was.
        accounts.Commit();
        // Signing in again as the same user keeps his object, and with it his token, though both
        // events are still raised.
        if (id != m_current?.UserId)
            m_current = id is null ? null : new User(this, id);
        m_stateChanged?.Invoke();
        m_idTokenChanged?.Invoke();
        return m_current;
    }

    /// <summary>
    /// AccountOf gives null for a credential that has no account here, and the sign-in or link then
    /// fails.
    /// </summary>
    private LinkedIdentity Verify(Credential credential) =>
        new(credential.Provider, cloud.AccountOf(credential) ?? throw new NotSupportedException(AbsentAppleSignIn.Refusal));

    private string? FindOwner(LinkedIdentity identity) =>
        accounts.Children("users").Select(user => user.Key).FirstOrDefault(id => IdentitiesOf(id).Contains(identity));

    private LinkedIdentity[] IdentitiesOf(string id) =>
        [.. accounts.Children("users", id, "providers").Select(static link => new LinkedIdentity(link.Key, link.Value.AsText() ?? ""))];

    private long CreationOf(string id) => accounts.Find("users", id, "created").AsNumber();

    private Task<string> GetToken(string token) => cloud.Answer("id_token", () => token);

    private Task<IFirebaseUser> Link(User user, Credential credential) => cloud.Answer<IFirebaseUser>("link", () =>
    {
        LinkedIdentity identity = Verify(credential);
        // An account belongs to one user, and a user has one account per provider. Links are keyed
        // by provider, so a second would overwrite the first.
        if (FindOwner(identity) is not null || user.IsLinked(identity.ProviderId))
            throw new InvalidOperationException("The account or the user is linked already.");
        return Relink(user, links => links[identity.ProviderId] = identity.UserId);
    });

    private Task<User> Unlink(User user, string providerId) => cloud.Answer("unlink", () => Relink(user, links => links.Remove(providerId)));

    private User Relink(User user, Action<JsonObject> change)
    {
        change(accounts.Edit("users", user.UserId, "providers"));
        accounts.Commit();
        // ProviderData is a copy taken when the user object was made, so it has to be read again
        // after the links have changed.
        user.ProviderData = IdentitiesOf(user.UserId);
        return user;
    }

    private sealed class User(LocalAuth auth, string id) : IFirebaseUser
    {
        /// <summary>
        /// Made with the object and not stored, so the token changes with a restart or a new
        /// sign-in after signing out.
        /// </summary>
        private readonly string m_token = LocalCloud.NewId(32);

        public string UserId => id;

        public long CreationTimestamp { get; } = auth.CreationOf(id);

        public Uri? PhotoUrl => null;

        public IReadOnlyList<LinkedIdentity> ProviderData { get; set; } = auth.IdentitiesOf(id);

        public Task<string> GetTokenAsync() => auth.GetToken(m_token);

        public Task<IFirebaseUser> LinkWithCredentialAsync(Credential credential) => auth.Link(this, credential);

        public Task UnlinkAsync(string providerId) => auth.Unlink(this, providerId);
    }
}
