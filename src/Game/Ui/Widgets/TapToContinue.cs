/*
 * Runs a prompt whose breathing loop waits for an optional entrance animation on the same object.
 * OnCreated looks for that animation. Without one, OnStart begins the loop at once; with one, the
 * loop begins only after AnimateIn has been called and its wait is over. AnimateIn waits for the
 * entrance but does not start it.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>A prompt that breathes once it has come in.</summary>
public sealed class TapToContinue : Component
{
    private LocalScaleAnimation? m_animatorDelayer;
    /// <summary>
    /// Cleared by AnimateOut, so that a wait still under way does not start the loop afterwards.
    /// </summary>
    private bool m_isIn;

    /// <summary>A loop on an object below this one.</summary>
    public LocalScaleAnimation BreatheAnimator { get; set; } = null!;

    public float AdditionalDelay { get; set; } = 0.2f;

    /// <summary>Adds one that breathes from the start, unless its object gets a scale animation before it is created.</summary>
    public static TapToContinue Add(Transform parent, string text, Vector2 place = default)
    {
        RectTransform root = parent.AddRect("Prompt", place, Vector2.Zero);
        UiText label = root.AddText(text, TextLook.Label.Sized(58f), width: PopupKit.InnerWidth);
        // Sits on the label and not on the root, so that OnCreated does not take it for the
        // entrance animation.
        LocalScaleAnimation breath = label.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = label.Transform;
            a.Loop = true;
            a.StartOnAwake = false;
            a.OutValue = Vector3.One;
            a.SetIn(new Vector3(1.07f), 0.8f, JTEase.InOutSine);
        });
        return root.SceneObject.AddComponent<TapToContinue>(prompt => prompt.BreatheAnimator = breath);
    }

    public void AnimateIn() => AsyncAnimateIn().Forget();

    public async Promise AsyncAnimateIn()
    {
        m_isIn = true;
        // An entrance of 0.3 s with a delay of 0.1 s gives 0.6 s with the default addition;
        // without an entrance it is 0.2 s.
        await Promise.Wait((m_animatorDelayer?.GetInDuration() ?? 0f) + (m_animatorDelayer?.GetInDelay() ?? 0f) + AdditionalDelay);
        if (m_isIn)
            BreatheAnimator.AnimateIn();
    }

    public void AnimateOut()
    {
        m_isIn = false;
        BreatheAnimator.CurrentTween.Kill();
        m_animatorDelayer?.AnimateOut();
    }

    protected override void OnCreated() => m_animatorDelayer = SceneObject.GetComponent<LocalScaleAnimation>();

    protected override void OnStart()
    {
        if (m_animatorDelayer is null)
            BreatheAnimator.AnimateIn();
    }
}
