using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Explains an event step by step once it has come in. A tap anywhere closes it.</summary>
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
        kit.Body.AddInfoTitle(title);
        TapToContinue prompt = kit.Body.AddInfoPrompt();
        AnimationBase[] reveals = [.. steps.Select((step, i) => kit.Body.AddInfoStep(step.Sprite, step.Text, i))];
        AnimationGroup reveal = kit.Body.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = reveals);
        UiImage anywhere = kit.Body.AddFill(default);
        kit.ExitButton = anywhere.SceneObject.AddComponent<Button>(b => b.IsAimedAt = true);
        return kit.Finish<T>(p => (p.RevealAnimationGroup, p.TapToContinue) = (reveal, prompt));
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
