/*
 * Runs the Apple and Facebook login services against a simulated cloud that knows one token, with
 * scripted providers bound in place of the platform's. Each provider answers from a pool thread,
 * and Outcome steps the game until a service has called back, then returns the result as one
 * string that the tests compare. Dispose ends each test by searching the logged errors for the
 * token and the name, so a service that logs either one fails even if its test passed.
 */
using System.Text;
using Tallbrook.Framework.Core;
using Tallbrook.LocalServices;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.Social;

public sealed class SignInTests : IDisposable
{
    private const string Token = "secret-token";
    private const string Name = "Ann Example";

    private readonly CloudGame m_game = new(cloud =>
    {
        // A credential without an id token is judged by its access token, so both providers'
        // credentials lead to the same account; a different token gives null.
        cloud.AccountOf = credential => (credential.IdToken ?? credential.AccessToken) == Token ? "account" : null;
        DI.Dispose<IAppleSignIn>();
        DI.Bind<IAppleSignIn>(new ScriptedApple());
        DI.Dispose<ISocialNetwork>();
        DI.Bind<ISocialNetwork>(new ScriptedNetwork());
    });

    public void Dispose()
    {
        // The errors have to be taken before the game is disposed.
        Assert.DoesNotContain(m_game.TakeErrors(), entry => entry.Message.Contains(Token) || entry.Message.Contains(Name));
        m_game.Dispose();
    }

    [Fact]
    public void The_platforms_account_signs_in_once_and_links_only_while_it_is_authorized()
    {
        // The anonymous id is read before the service exists, because the steps below expect
        // another user to have taken its place.
        string anonymous = m_game.SignedIn().Await(FirebaseHelper.WaitForFirebaseInitialization()).UserId;
        AppleLoginService service = new();
        Assert.Equal("User is already linked to Apple", Outcome(service.Link));
        Assert.NotEqual(anonymous, CloudGame.UserId);
        Assert.Contains("Already logged in", Outcome(service.Login));

        service.Unlink();
        // Unlink returns nothing to await, so the game is stepped until the link is gone; a Link
        // before that could still report an existing one.
        m_game.PassUntil(() => !service.IsLinked);
        ((ScriptedApple)DI.Resolve<IAppleSignIn>()).State = AppleCredentialState.Revoked;
        Assert.Equal("User is not authorized", Outcome(service.Link));
        ((ScriptedApple)DI.Resolve<IAppleSignIn>()).State = AppleCredentialState.Authorized;
        Assert.Equal(CloudGame.UserId ?? "", Outcome(service.Link));

        service.Logout();
        Assert.Equal((false, true, ""), (service.IsLoggedIn, service.IsLinked, service.LastLoginToken));
    }

    [Fact]
    public void The_networks_account_keeps_its_name_when_somebody_signs_in_to_it()
    {
        m_game.SignedIn();
        FacebookLoginService service = new();
        // The fault is meant for the Login below, and the Link after it must succeed: otherwise
        // owner would hold an error text and differ from the id that the later Login returns.
        m_game.Cloud.Next("sign_in_with_credential", CloudFault.Fail);
        Assert.Contains("The cloud has failed", Outcome(service.Login));
        string owner = Outcome(service.Link);
        m_game.Await(Profiles.UpdateUsernameAsync("Owner"));

        Profiles.Auth.SignOut();
        // The guest must be a new user, so the sign-in waits until the owner is really signed out.
        m_game.PassUntil(() => !Profiles.Auth.HasUser());
        Profiles.Auth.SignInAnonymously();
        m_game.Await(Profiles.UpdateUsernameAsync("Guest"));
        Assert.Equal(owner, Outcome(service.Login));
        m_game.Await(Profiles.RefreshSelfProfileAsync());
        m_game.Pass(1);
        Assert.Equal("Owner", Profiles.CurrentProfile.Username);
    }

    /// <returns>The user's id, or the error's text.</returns>
    private string Outcome(Action<Action<IFirebaseUser, Credential>, Action<AggregateException>> operation)
    {
        string? outcome = null;
        operation((user, _) => Take(user.UserId), error => Take(error.Message));
        m_game.PassUntil(() => outcome is not null);
        return outcome!;

        // The providers call back from Task.Run. A service that hands such a callback straight on
        // yields this text, which fails the caller's comparison.
        void Take(string text) => outcome = m_game.Host.MainThread.IsMainThread ? text : "On another thread";
    }

    private sealed class ScriptedApple : IAppleSignIn
    {
        public AppleCredentialState State { get; set; }

        /// <summary>
        /// The name is sent both as the full name and within the e-mail, so logging either is
        /// caught in Dispose.
        /// </summary>
        public void LogIn(bool asksFullName, bool asksEmail, Action<AppleCredential> onSuccess, Action<string> onError) =>
            Task.Run(() => onSuccess(new AppleCredential("somebody", Encoding.UTF8.GetBytes(Token), [1]) { Email = $"{Name} <ann@example.org>", FullName = Name }));

        public void GetCredentialState(string userId, Action<AppleCredentialState> onState, Action<string> onError) => Task.Run(() => onState(State));
    }

    private sealed class ScriptedNetwork : AbsentSocialNetwork
    {
        public override void LogIn(IReadOnlyList<string> readPermissions, Action<LoginResult?> onResult) =>
            Task.Run(() => onResult(new LoginResult(null, CurrentAccessToken = new AccessToken(Token, readPermissions))));
    }
}
