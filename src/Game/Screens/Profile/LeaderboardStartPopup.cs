/*
 * Makes sure that a player who is far enough has a registered name. As a step of the home
 * sequence, ExecuteSequenceAsync checks for a known name, and EnterPopupWithExistCheck then fills
 * the input field from the names table and submits it as if the button had been pressed.
 * OnActionButtonClicked is the common path for automatic and typed names: it fills a blank field,
 * trims, validates and registers. Bool_UserNameChanged records that this was done and keeps the
 * step from running again.
 */
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Platform;
using Tallbrook.Social;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>The step of the home screen's sequence that sees to it that a player past the first levels has a registered name.</summary>
public sealed partial class LeaderboardStartPopup : Popup, IBlockSequence
{
    private const float TableTimeoutSeconds = 3f;

    private readonly UserNamesTableController m_names = new();

    public int LevelToShow { get; set; } = 10;

    public int MinUserNameLength { get; set; } = ValidationSettings.UserName.MinLength;

    public int MaxUserNameLength { get; set; } = ValidationSettings.UserName.MaxLength;

    private static BoolVariable UserNameChanged => Variable.Get<BoolVariable>("Bool_UserNameChanged");

    /// <summary>
    /// Null both without an SDKManager and when nobody is signed in.
    /// </summary>
    private static IFirebaseUser? User => SDKManager.HasInstance() ? SDKManager.Instance.Firebase.Auth.CurrentUser : null;

    /// <summary>
    /// Built anew at each read, so changed length limits apply to the next validation.
    /// </summary>
    private ValidationSettings NameRules =>
        ValidationSettings.UserName with { MinLength = MinUserNameLength, MaxLength = MaxUserNameLength };

    /// <summary>
    /// Counts completed levels: with LevelToShow at 10, the current level must be at least 11.
    /// </summary>
    private bool HasReachedLevel => UserInventory.Default.CurrentLevelValue - 1 >= LevelToShow;

    public bool CanExecuteSequence() => HasReachedLevel && !UserNameChanged.Value;

    public bool WillExecuteBlockAction() => false;

    public async Promise ExecuteSequenceAsync()
    {
        // The level is tested first, so the name isn't looked up for players below it. A name that
        // is already known ends the step.
        if (!HasReachedLevel || !string.IsNullOrWhiteSpace(await UsernameController.Instance.GetUsernameAsync()))
            return;
        await EnterPopupWithExistCheck();
    }

    public void CollectAllSequenceRewards()
    {
    }

    /// <summary>Submits the name that the table has for the player, or a made-up one if it has none or doesn't answer.</summary>
    public async Promise EnterPopupWithExistCheck()
    {
        // Passing this check also means that User isn't null, which the table read below relies
        // on.
        if (FindObstacle() is { } obstacle)
        {
            Log.Error(obstacle);
            return;
        }

        using ScreenHold hold = new ScreenHold().BlockInput();
        Task<UserNameData?> read = m_names.Get(User!.UserId);
        // Waits 3 seconds at most, so a slow table can't hold the blocked input for longer.
        await Promise.WaitUntil(() => read.IsCompleted, TableTimeoutSeconds);
        // Result is touched only after success, where it neither blocks nor throws. A late, failed
        // or empty read leaves the field blank, and the submission then makes up a name.
        m_userNameInputField.Text = (read.IsCompletedSuccessfully ? read.Result?.UserName : null) ?? "";
        // Checked again because the flag may have been set during the wait.
        if (!UserNameChanged.Value)
            OnActionButtonClicked();
    }

    [PublicAPI]
    public void ShowPopup()
    {
        // Fills the field first, so the popup opens with a suggestion the player can keep or
        // change.
        TryGetRandomUserName();
        EnterPopup();
    }

    [PublicAPI]
    public void HidePopup() => ExitPopup();

    public void TryGetRandomUserName() => m_userNameInputField.Text = UserNameGenerator.GenerateUserName();

    public void AddUserNameEntry(string userName)
    {
        if (m_names.TryAddOwn(userName))
            ExitPopup();
        else
            Log.Error("No user found");
    }

    protected override void OnCreated()
    {
        HomeSequence.Steps.AddChildRuntime(this);
        // Input that the field itself refuses gives the same floating warning as a name that fails
        // validation.
        m_userNameInputField.Refused.Add(() => PlayWarningTextAnimation(NameValidator.SpecialCharactersMessage));
    }

    protected override void OnActionButtonClicked()
    {
        // A blank field gets a generated name before it is read, so pressing the button without
        // typing still submits something.
        if (string.IsNullOrWhiteSpace(m_userNameInputField.Text))
            TryGetRandomUserName();
        // Validation and registration both use the trimmed text: " Ann " is checked and stored as
        // "Ann".
        string name = m_userNameInputField.Text.Trim();
        if (string.IsNullOrWhiteSpace(name))
        {
            Log.Exception(new InvalidOperationException("User name is empty."));
        }
        else if (UserNameValidator.Validate(name, NameRules) is { IsValid: false } refusal)
        {
            PlayWarningTextAnimation(refusal.Message);
        }
        else
        {
            AddUserNameEntry(name);
            UserNameChanged.Value = true;
        }
    }

    /// <summary>
    /// Gives the first reason not to go on, or null. The manager is checked before the user because
    /// User is null in both cases, and the log should name the actual cause.
    /// </summary>
    private static string? FindObstacle()
    {
        if (!SDKManager.HasInstance())
            return "LSP - SDKManager not found.";
        if (User is null)
            return "LSP - No user found.";
        return UserNameChanged.Value ? "User name already changed." : null;
    }
}
