/*
 * Reads a user's ProviderData to tell whether an outside account is linked and under which id, and
 * starts its removal. The Facebook and Apple methods only supply the provider id from Credential
 * and go through the three general ones. The overloads on FirebaseAuthWrapper start from its
 * CurrentUser and answer false or null while there is none.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>The outside accounts to which a user is linked.</summary>
public static class FirebaseUserHelper
{
    public static bool IsLinked(this IFirebaseUser user, string providerId) => user.ProviderData.Any(identity => identity.ProviderId == providerId);

    /// <summary>
    /// The id is the one the linked identity carries, not the user's own UserId. The first match
    /// counts, and no match gives null.
    /// </summary>
    public static string? GetLinkedUserId(this IFirebaseUser user, string providerId) =>
        user.ProviderData.FirstOrDefault(identity => identity.ProviderId == providerId)?.UserId;

    /// <summary>Doesn't wait for the backend.</summary>
    public static void Unlink(this IFirebaseUser user, string providerId)
    {
        // A provider that isn't in the list causes no call at all. The task is dropped, so the
        // caller learns neither when the removal ends nor whether it worked.
        if (user.IsLinked(providerId))
            user.UnlinkAsync(providerId).Forget();
    }

    public static bool IsLinkedToFacebook(this IFirebaseUser user) => user.IsLinked(Credential.FacebookProvider);

    public static bool IsLinkedToFacebook(this FirebaseAuthWrapper auth) => auth.CurrentUser?.IsLinkedToFacebook() ?? false;

    public static string? GetLinkedFacebookUserId(this IFirebaseUser user) => user.GetLinkedUserId(Credential.FacebookProvider);

    [PublicAPI]
    public static string? GetLinkedFacebookUserId(this FirebaseAuthWrapper auth) => auth.CurrentUser?.GetLinkedFacebookUserId();

    public static void UnlinkFacebook(this IFirebaseUser user) => user.Unlink(Credential.FacebookProvider);

    public static bool IsLinkedToApple(this IFirebaseUser user) => user.IsLinked(Credential.AppleProvider);

    public static bool IsLinkedToApple(this FirebaseAuthWrapper auth) => auth.CurrentUser?.IsLinkedToApple() ?? false;

    public static void UnlinkApple(this IFirebaseUser user) => user.Unlink(Credential.AppleProvider);
}
