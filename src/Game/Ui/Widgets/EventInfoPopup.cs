using System.Numerics;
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

    /// <param name="steps">Pictures with a sentence each, which appear from top to bottom.</param>
    public static EventInfoPopup Add(Transform parent, string stateName, string title, params (string Sprite, string Text)[] steps) =>
        Add<EventInfoPopup>(parent, stateName, title, steps);

    /// <inheritdoc cref="Add(Transform, string, string, ValueTuple{string, string}[])"/>
    protected static T Add<T>(Transform parent, string stateName, string title, params (string Sprite, string Text)[] steps)
        where T : EventInfoPopup, new()
    {
        const float Pitch = 360f;
        PopupKit kit = PopupKit.FullScreen(parent, stateName, Kit.Dim.WithAlpha(0.94f), UILayer.Two);
        float top = (steps.Length - 1) * Pitch / 2f;
        kit.PopIn(kit.Body.AddRibbon(title, place: new Vector2(0f, top + Pitch)).Transform.Parent!);
        AnimationBase[] reveals = [.. steps.Select((step, i) =>
        {
            float side = i % 2 == 0 ? 1f : -1f;
            Transform row = kit.Body.AddRect("Step", new Vector2(0f, top - (i * Pitch)), Vector2.Zero);
            row.AddRays(380f, new Vector2(-320f * side, 0f), 0.4f);
            row.AddIcon(step.Sprite, 250f, new Vector2(-320f * side, 0f));
            row.AddParagraph(step.Text, TextLook.Label, new Vector2(170f * side, 0f), 620f);
            return kit.Canvas.SceneObject.AddComponent<LocalScaleAnimation>(a =>
                (a.Target, a.InValue, a.InDuration, a.InEase, a.InDelay, a.OutDuration) = (row, Vector3.One, 0.3f, JTEase.OutBack, i * 0.25f, 0.15f));
        })];
        AnimationGroup reveal = kit.Body.SceneObject.AddComponent<AnimationGroup>(g => g.Animations = reveals);
        TapToContinue prompt = TapToContinue.Add(kit.Body, "Tap to continue", new Vector2(0f, -top - Pitch));
        UiImage anywhere = kit.Body.AddFill(default);
        kit.ExitButton = anywhere.SceneObject.AddComponent<Button>();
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
