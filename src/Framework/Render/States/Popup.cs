using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

/// <summary>
/// What draws one <see cref="UIState"/>. Its children are switched off while the popup is hidden. Whoever overrides an
/// operation calls the base one to keep what it does.
/// </summary>
public class Popup : Component
{
    private const float SecondsUntilHidden = 0.05f;

    private readonly List<SceneObject> m_deactivatedContent = new(4);

    /// <summary>Raised when the popup shows.</summary>
    public DesignerEvent OnEnter { get; } = new();

    /// <summary>Raised when the popup hides.</summary>
    public DesignerEvent OnExit { get; } = new();

    /// <summary>Switched off while the popup is hidden. It is the animation group that switches it on.</summary>
    public Canvas? Canvas { get; set; }

    /// <summary>Leaves the children on while the popup is hidden.</summary>
    public bool KeepActive { get; set; }

    public Button? ExitButton { get; set; }

    /// <summary>Unless it is set, the button that is marked as <see cref="Render.ActionButton"/>.</summary>
    public Button? ActionButton { get; set; }

    /// <summary>The one on the popup's own object unless it is set.</summary>
    public UIIdentityOwner? UIIdentityOwner { get; set; }

    /// <summary>The popup's own state.</summary>
    public UIState? State { get; set; }

    /// <summary>False already while the popup is on its way out.</summary>
    public bool IsOpen => (UIIdentityOwner?.IdentityAsset).IsOpen();

    public void EnterPopup() => State!.Enter();

    public void ExitPopup() => State!.Exit();

    public bool IsCanvasEnabled() => Canvas is { Enabled: true };

    public void SetCanvasEnabled(bool state) => Canvas?.Enabled = state;

    /// <summary>Switches off the children that are on, or those on again that it had switched off.</summary>
    public void SetContentActive(bool active)
    {
        if (active)
        {
            foreach (SceneObject content in m_deactivatedContent)
                content.SetActive(true);
            m_deactivatedContent.Clear();
        }
        else if (m_deactivatedContent.Count == 0)
        {
            m_deactivatedContent.AddRange(Transform.Children.Select(child => child.SceneObject).Where(child => child.ActiveSelf));
            foreach (SceneObject content in m_deactivatedContent)
                content.SetActive(false);
        }
    }

    /// <summary>Takes the button that is marked as the action, unless one was given.</summary>
    public void ValidateActionButton() => ActionButton ??= SceneObject.GetComponentInChildren<ActionButton>()?.SceneObject.GetComponent<Button>();

    protected override void OnEnabled()
    {
        SetCanvasEnabled(false);
        if (!KeepActive)
            WaitAndDisableContent().Forget();
        UIIdentityOwner ??= SceneObject.GetComponent<UIIdentityOwner>();
        ValidateActionButton();

        ExitButton?.AnswersEscape = true;
        ExitButton?.Clicked.Add(PassOnExitClick);
        ActionButton?.Clicked.Add(PassOnActionClick);
        if (UIIdentityOwner is not { } owner)
            return;
        owner.OnBeforeShow += OnBeforeShow;
        owner.OnShow += OnShow;
        owner.OnHide += OnHide;
        owner.AnimationGroup?.OnInCompleted.Add(OnEnterCompleted);
        owner.AnimationGroup?.OnOutCompleted.Add(OnExitCompleted);
    }

    protected override void OnDisabled()
    {
        ExitButton?.Clicked.Remove(PassOnExitClick);
        ActionButton?.Clicked.Remove(PassOnActionClick);
        if (UIIdentityOwner is not { } owner)
            return;
        owner.OnBeforeShow -= OnBeforeShow;
        owner.OnShow -= OnShow;
        owner.OnHide -= OnHide;
        owner.AnimationGroup?.OnInCompleted.Remove(OnEnterCompleted);
        owner.AnimationGroup?.OnOutCompleted.Remove(OnExitCompleted);
    }

    protected virtual void OnBeforeShow()
    {
    }

    protected virtual void OnShow()
    {
        if (!KeepActive)
            SetContentActive(true);
        OnEnter.Invoke();
    }

    protected virtual void OnHide() => OnExit.Invoke();

    /// <summary>Runs when the popup has come in, if its owner has an animation group.</summary>
    protected virtual void OnEnterCompleted()
    {
    }

    /// <summary>Runs when the popup has gone out, if its owner has an animation group.</summary>
    protected virtual void OnExitCompleted()
    {
        SetCanvasEnabled(false);
        if (!KeepActive)
            SetContentActive(false);
    }

    protected virtual void OnActionButtonClicked()
    {
    }

    protected virtual void OnExitPopupButtonClicked() => ExitPopup();

    // A popup that is leaving still has its buttons, and the second half of a double click would pay again.
    private void PassOnActionClick()
    {
        if (IsOpen)
            OnActionButtonClicked();
    }

    private void PassOnExitClick()
    {
        if (IsOpen)
            OnExitPopupButtonClicked();
    }

    /// <summary>Gives the children time for their first hooks before they are switched off.</summary>
    private async Promise WaitAndDisableContent()
    {
        await Promise.Wait(SecondsUntilHidden);
        await Promise.Yield();
        await Promise.Yield();
        if (this.Exists() && !IsOpen)
            SetContentActive(false);
    }
}
