using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Explains an event step by step once it has come in. Then a tap anywhere closes it.</summary>
public class EventInfoPopup : Popup
{
    public AnimationGroup RevealAnimationGroup { get; set; } = null!;

    public TapToContinue TapToContinue { get; set; } = null!;

    /// <param name="steps">Three pictures with a sentence each, which appear from top to bottom.</param>
    public static EventInfoPopup Add(Transform parent, string stateName, string title, params (string Sprite, string Text)[] steps) =>
        Add<EventInfoPopup>(parent, stateName, title, steps);

    /// <inheritdoc cref="Add(Transform, string, string, ValueTuple{string, string}[])"/>
    protected static T Add<T>(Transform parent, string stateName, string title, params (string Sprite, string Text)[] steps)
        where T : EventInfoPopup, new()
    {
        PopupKit kit = PopupKit.OnStage(parent, stateName, UILayer.Two);
        (kit.ExitButton, RectTransform page) = kit.Body.AddInfoPage(title);
        AnimationBase[] reveals = [.. steps.Select((step, i) => page.AddInfoStep(step.Sprite, step.Text, i))];
        return kit.Finish<T>(p => (p.RevealAnimationGroup, p.TapToContinue) = page.AddInfoPrompt(kit.ExitButton, reveals));
    }

    protected override void OnEnterCompleted()
    {
        base.OnEnterCompleted();
        TapToContinue.AnimateIn();
        RevealAnimationGroup.AnimateIn();
    }

    protected override void OnActionButtonClicked() => OnExitPopupButtonClicked();

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        RevealAnimationGroup.AnimateOut();
        TapToContinue.AnimateOut();
    }
}
