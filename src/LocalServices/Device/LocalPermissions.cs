/*
 * Keeps each answer in the preferences, with the permission's own name as the key. Request returns
 * a stored answer at once and shows the dialog only while that answer is Denied, which is also
 * what a missing key reads as. A click in the dialog stores the answer, destroys the screen,
 * completes the task and raises Returned, in that order. Revoke and OpenSettings change the same
 * stored value without a dialog.
 */
using System.Numerics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LocalServices;

/// <summary>Asks inside the window what a phone would ask above it, and remembers the answer.</summary>
public sealed class LocalPermissions(Preferences preferences) : IPermissions
{
    /// <summary>Above everything of the game's own, its blocker too.</summary>
    internal const int SystemOrder = CanvasOrder.Blocker + 1;

    /// <summary>
    /// Raised after a click in the dialog and by OpenSettings, but not by a Request that finds its
    /// answer stored, nor by Revoke.
    /// </summary>
    public event Action? Returned;

    public bool IsGranted(string permission) => Read(permission) == PermissionAnswer.Granted;

    /// <summary>
    /// Denied stands for "never asked" as well as "Not now", so both lead to a new question. After
    /// "Never" the next Request returns DeniedAndDontAskAgain without a screen, until something
    /// else is stored.
    /// </summary>
    public Task<PermissionAnswer> Request(string permission) => Read(permission) is var known and not PermissionAnswer.Denied
        ? Task.FromResult(known)
        : Ask(permission);

    /// <summary>
    /// Stores the mild refusal, so the next Request asks again.
    /// </summary>
    public void Revoke(string permission) => preferences.SetInt(permission, (int)PermissionAnswer.Denied);

    /// <summary>There is no page to open: whoever wants to allow notifications there allows them with that.</summary>
    public void OpenSettings()
    {
        preferences.SetInt(NativeNotificationAndroidServiceHelper.Permission, (int)PermissionAnswer.Granted);
        Returned?.Invoke();
    }

    private PermissionAnswer Read(string permission) => (PermissionAnswer)preferences.GetInt(permission, (int)PermissionAnswer.Denied);

    private Task<PermissionAnswer> Ask(string permission)
    {
        TaskCompletionSource<PermissionAnswer> question = new();
        Canvas screen = Kit.AddScreen(null, "Permission", SystemOrder);
        // The game may ask before the splash has gone.
        screen.SceneObject.KeepAcrossScenes();
        screen.Transform.AddFill(Kit.Dim);
        RectTransform frame = screen.Transform.AddFrame(new Vector2(PopupKit.Width, 800f));
        frame.AddRibbon("Notifications", place: new Vector2(0f, 384f));
        frame.AddParagraph("May we show you reminders\nwhile the game is open?", place: new Vector2(0f, 190f));
        AddAnswer("Allow", Hue.Green, Kit.MainButton, new Vector2(0f, -30f), PermissionAnswer.Granted);
        // Escape goes to the answer that settles nothing: Denied lets a later Request ask again.
        AddAnswer("Not now", Hue.Blue, Kit.NormalButton, new Vector2(-220f, -240f), PermissionAnswer.Denied).AnswersEscape = true;
        AddAnswer("Never", Hue.Red, Kit.NormalButton, new Vector2(220f, -240f), PermissionAnswer.DeniedAndDontAskAgain);
        ComeIn(screen, frame);
        return question.Task;

        Button AddAnswer(string label, Hue hue, Vector2 size, Vector2 place, PermissionAnswer answer)
        {
            SoundingButton button = frame.AddButton(label, hue, size, place);
            button.Clicked.Add(() =>
            {
                // Code that awaits the task may run inside TrySetResult, so the answer has to be
                // stored and the screen gone before that. A second click would not throw, as
                // TrySetResult then only returns false.
                preferences.SetInt(permission, (int)answer);
                screen.SceneObject.Destroy();
                question.TrySetResult(answer);
                Returned?.Invoke();
            });
            button.AnswerSoon().Forget();
            return button;
        }
    }

    /// <summary>As the game's popups do.</summary>
    private static void ComeIn(Canvas screen, RectTransform frame)
    {
        // Only the frame grows. The fade is on the screen and so takes the dimmed background with
        // it.
        frame.SceneObject.AddComponent<AnimateScaleOnEnable>(static a => (a.StartScale, a.Duration) = (new Vector3(0.6f), 0.3f));
        CanvasGroup group = screen.SceneObject.AddComponent<CanvasGroup>();
        screen.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = group;
            a.SetIn(1f, 0.15f, JTEase.OutQuad);
        }).AnimateIn();
    }
}
