/*
 * Shows the player's picture, name and days since install, and leads on to the edit popup. Add
 * builds the controls, and OnShow refreshes all three values each time, the name arriving later
 * because it is awaited. Both the picture and the Edit button go through EditProfile, which closes
 * this popup before it enters the other.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Social;

/// <summary>Shows who the player is, and how long he has been in town.</summary>
public sealed class PassportPopup : Popup
{
    private const string DayText = "DAY";
    private const string DaysText = "DAYS";

    private UiImage m_image = null!;
    private UiText m_userNameText = null!;
    private UiText m_travelDaysText = null!;

    public static PassportPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "PassportPopup", "Passport");
        Transform well = kit.Body.AddWell(new Vector2(PopupKit.InnerWidth, 380f));
        UiImage picture = well.AddAvatar(0, 300f, new Vector2(-245f, 0f), "frame_gold");
        UiText name = well.AddText("", TextLook.Number, new Vector2(160f, 96f), 470f);
        // Markup in a name is shown as plain text instead of changing the look.
        name.Layout.IsRich = false;
        well.AddText("In Tallbrook for", TextLook.Body.Sized(38f), new Vector2(160f, -16f));
        UiText days = well.AddText("", TextLook.Number.Sized(72f), new Vector2(160f, -88f), 470f);
        Button change = kit.Body.AddButton("Edit", Hue.Green, icon: "ui/pencil");
        PassportPopup popup = kit.Finish<PassportPopup>(p =>
        {
            p.m_image = picture;
            p.m_userNameText = name;
            p.m_travelDaysText = days;
        });
        // Hooked up only after Finish, since the handlers need the finished popup.
        picture.AsButton().Clicked.Add(popup.EditProfile);
        change.Clicked.Add(popup.EditProfile);
        return popup;
    }

    public void EditProfile()
    {
        ExitPopup();
        UIStatesDbConstants.EditProfilePopup!.Enter();
    }

    public void SetProfileSprite(Sprite sprite) => m_image.Sprite = sprite;

    /// <summary>
    /// The label keeps its old text until the name arrives. If an edit popup is bound in DI, its
    /// input field gets the same name.
    /// </summary>
    public async Promise CheckAndSetRandomName()
    {
        m_userNameText.Text = await UsernameController.Instance.GetUsernameAsync();
        if (DI.TryResolve<EditProfilePopup>(out EditProfilePopup? edit))
            edit.InitializeName(m_userNameText.Text);
    }

    public void InitializeTravelDays()
    {
        int days = RetentionAnalyticsManager.Instance.InstallDays;
        // Day 0 is lifted to 1, so 0 and 1 both read "1 DAY", and 2 reads "2 DAYS". Unlike the
        // name, this text needs rich markup.
        m_travelDaysText.Text = $"<cspace=-2px>{Math.Max(days, 1)}</cspace> <size=85%>{(days >= 2 ? DaysText : DayText)}</size>";
    }

    protected override void OnCreated() => DI.Bind(this);

    protected override void OnShow()
    {
        base.OnShow();
        SetProfileSprite(EditProfilePopup.GetProfilePictureSprite());
        CheckAndSetRandomName().Forget();
        InitializeTravelDays();
    }
}
