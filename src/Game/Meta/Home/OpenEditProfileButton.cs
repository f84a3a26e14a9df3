/*
 * Shows the player's avatar as a button whose click enters the profile popup's state. The picture
 * is read once at the start and after that follows the popup's change event.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>The player's picture on the home screen, which opens his profile.</summary>
public sealed class OpenEditProfileButton : Component
{
    private UiImage m_image = null!;

    public static OpenEditProfileButton Add(Transform parent, Vector2 place)
    {
        UiImage image = parent.AddAvatar(0, 142f, place, "frame_gold");
        image.SceneObject.Name = "Profile";
        image.AsButton().Clicked.Add(OpenPassport);
        return image.SceneObject.AddComponent<OpenEditProfileButton>(b => b.m_image = image);
    }

    /// <summary>
    /// The state must have been set by the time of the click, since it is used without a null
    /// check.
    /// </summary>
    public static void OpenPassport() => UIStatesDbConstants.EditProfilePopup!.Enter();

    public void SetProfileSprite(Sprite sprite) => m_image.Sprite = sprite;

    protected override void OnCreated() => DI.Bind(this);

    protected override void OnStart()
    {
        SetProfileSprite(EditProfilePopup.GetProfilePictureSprite());
        // Resolving needs the popup to be bound before this start runs.
        DI.Resolve<EditProfilePopup>().OnProfilePictureChanged += SetProfileSprite;
    }
}
