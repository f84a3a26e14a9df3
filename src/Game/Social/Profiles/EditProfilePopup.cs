/*
 * Runs the popup in which the player edits name and picture. Add builds the controls, OnCreated
 * wires them up, and OnShow fills them from the profile and the stored index. A tap on a picture
 * only moves the frame and the pending index. Save checks the name, sends the change as a global
 * event, closes the popup, and only then stores the index and tells the listeners of
 * OnProfilePictureChanged.
 */
using System.Globalization;
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Social;

/// <summary>Lets the player choose his name and his picture. It is found through <see cref="DI"/>.</summary>
public sealed class EditProfilePopup : Popup
{
    private InputField m_userNameInputField = null!;
    private PlayerProfilePictureSelector[] m_profilePictureSelectors = [];
    /// <summary>
    /// The choice not yet saved. OnShow resets it to the stored index, so a choice that was left
    /// without saving is dropped.
    /// </summary>
    private int m_selectedPictureIndex;

    public event Action<Sprite>? OnProfilePictureChanged;

    /// <summary>By the index that profiles store.</summary>
    public ProfilePictureContent[] ProfilePictureSprites { get; set; } =
        [.. Enumerable.Range(0, Avatars.Count).Select(static index => new ProfilePictureContent(Avatars.Get(index), Selectable: true))];

    /// <summary>How many pictures, counted from the first, can be chosen.</summary>
    public int Limit { get; set; } = Avatars.Count;

    public int MinUserNameLength { get; set; } = ValidationSettings.UserName.MinLength;

    public int MaxUserNameLength { get; set; } = ValidationSettings.UserName.MaxLength;

    private static IntVariable PictureIndex => Variable.Get<IntVariable>("Int_ProfilePictureIndex");

    /// <summary>
    /// Only the lengths are replaced; how spaces and special characters are treated still comes
    /// from the UserName settings. It is built at each read, so a changed length counts from the
    /// next Save.
    /// </summary>
    private ValidationSettings NameRules =>
        ValidationSettings.UserName with { MinLength = MinUserNameLength, MaxLength = MaxUserNameLength };

    public static EditProfilePopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "EditProfilePopup", "Profile");
        InputField name = kit.Body.AddInputField("Your name", icon: "ui/pencil");
        // More than the 16 that the rules allow by default, because those don't count spaces: 16
        // letters and 8 spaces still fit.
        name.CharacterLimit = 24;
        RectTransform grid = kit.Body.AddWell(new Vector2(PopupKit.InnerWidth, 658f));
        grid.SceneObject.AddComponent<WrappingLayoutGroup>(g =>
        {
            g.Spacing = 20f;
            g.LineSpacing = 20f;
            g.Alignment = Alignment.Center;
        });
        PlayerProfilePictureSelector[] selectors = [.. Enumerable.Range(0, Avatars.Count).Select(i => PlayerProfilePictureSelector.Add(grid, i))];
        kit.AddActionButton("Save");
        // Both fields must be set before OnCreated runs, since it subscribes to them.
        return kit.Finish<EditProfilePopup>(p =>
        {
            p.m_userNameInputField = name;
            p.m_profilePictureSelectors = selectors;
        });
    }

    /// <summary>The player's picture. What his profile says comes before what this device remembers.</summary>
    public static Sprite GetProfilePictureSprite()
    {
        // A picture "7" overwrites the stored index with 7. Null or text that is not a number
        // fails to parse and leaves the device's index in force.
        if (int.TryParse(Profiles.CurrentProfile.Picture, CultureInfo.InvariantCulture, out int index))
            PictureIndex.Value = index;
        return GetProfilePictureSprite(PictureIndex.Value);
    }

    public static Sprite GetProfilePictureSprite(int index) => Avatars.Get(index);

    public void InitializeName(string name) => m_userNameInputField.Text = name;

    /// <summary>
    /// The index is a selector's place among its siblings, so the array must keep the order in
    /// which the grid was filled.
    /// </summary>
    public void OnProfilePictureSelected(int index)
    {
        m_selectedPictureIndex = index;
        for (int i = 0; i < m_profilePictureSelectors.Length; i++)
            m_profilePictureSelectors[i].SetFrame(isChosen: i == index);
    }

    public async Promise SetUserNameAsync() => InitializeName(await UsernameController.Instance.GetUsernameAsync());

    public void UpdateUserData(string newName, int selectedIndex)
    {
        // Culture-free digits, the form that GetProfilePictureSprite parses: 3 is sent as "3".
        EventManager.Global.SendEvent(new UserDataChangeRequestEvent(newName, selectedIndex.ToString(CultureInfo.InvariantCulture)));
        new UserNamesTableController().TryAddOwn(newName);
        ExitPopup();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        m_userNameInputField.Refused.Add(() => Warn(NameValidator.SpecialCharactersMessage));
        foreach (PlayerProfilePictureSelector selector in m_profilePictureSelectors)
            selector.OnSelected += OnProfilePictureSelected;
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Must come before PictureIndex is read below, because this call may first copy the
        // profile's index into it.
        Sprite own = GetProfilePictureSprite();
        // Zip ends with the shorter list, so a selector without a content entry is not
        // initialised.
        foreach ((PlayerProfilePictureSelector selector, ProfilePictureContent content) in m_profilePictureSelectors.Zip(ProfilePictureSprites))
            selector.Initialize(content.Picture, isChosen: content.Picture == own, Limit, content.Selectable);
        m_selectedPictureIndex = PictureIndex.Value;
        SetUserNameAsync().Forget();
    }

    protected override void OnActionButtonClicked()
    {
        // Trimmed before the check, so the name that is checked is the very one that is sent.
        string name = m_userNameInputField.Text.Trim();
        if (UserNameValidator.Validate(name, NameRules) is { IsValid: false } refusal)
        {
            Warn(refusal.Message);
            return;
        }

        Variable.Get<BoolVariable>("Bool_UserNameChanged").Value = true;
        UpdateUserData(name, m_selectedPictureIndex);
        // Stored before the event is raised, so its listeners already find the new index.
        PictureIndex.Value = m_selectedPictureIndex;
        OnProfilePictureChanged?.Invoke(GetProfilePictureSprite(m_selectedPictureIndex));
    }

    private void Warn(string message) => DI.Resolve<WarningTextCanvas>().PlayAboveScreens(ActionButton!.Transform.Position + Vector3.UnitY, message);
}

/// <param name="Selectable">Whether it gives way when it is pressed.</param>
public readonly record struct ProfilePictureContent(Sprite Picture, bool Selectable);
