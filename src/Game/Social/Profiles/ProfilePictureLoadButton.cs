/*
 * Loads the signed-in user's web picture into ProfilePicture. It looks up his profile document,
 * picks one address and lets ImageLoader hand the texture to a callback that sets the picture;
 * without a user or an address the present picture stays.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Social;

/// <summary>Shows the picture that the player has on the web: that of his document, or else that of his outside account.</summary>
public sealed class ProfilePictureLoadButton : Component
{
    public RawImage ProfilePicture { get; set; } = null!;

    [PublicAPI]
    public void LoadProfilePicture() => LoadProfilePictureAsync().Forget();

    public async Promise LoadProfilePictureAsync()
    {
        if (Profiles.Auth.CurrentUser is not { } user)
        {
            ConditionalLogging.LogError("No user found to load profile picture for");
            return;
        }

        UserProfileData? document = await new UserProfileTableController().Get(user.UserId).ToPromise();
        if (document is not null)
            ConditionalLogging.LogError($"Found profile data for user: {document.ProfilePhotoUrl}");
        // The account's photo counts only when there is no document. A document with an empty
        // ProfilePhotoUrl gives no address, and the check below ends the method.
        string? address = document is null ? user.PhotoUrl?.AbsoluteUri : document.ProfilePhotoUrl;
        if (string.IsNullOrEmpty(address))
            return;
        ConditionalLogging.LogError($"Loading profile picture for user: {address}");
        await new ImageLoader().LoadImageAsync(address, texture => ProfilePicture.Picture = texture);
    }
}
