/*
 * Builds the unlock screen with its ribbon, area card and button, and the confetti burst for the
 * lock. The component sits on a root that stays on, while the screen below it begins switched off,
 * so it can listen and run its sequence with nothing in view. The methods of the other part then
 * drive the animations made here.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class UpgradableAreaUnlockAnimation
{
    /// <summary>
    /// Above the upgrade view, which lies at Bars + 10; the confetti is drawn one higher still.
    /// </summary>
    private const int Order = CanvasOrder.Bars + 20;

    private CityInfoView m_cityInfoView = null!;
    private AnimationGroup m_fadeAnimation = null!;
    private Button m_button = null!;
    private Animator m_buttonAnimator = null!;
    private LocalScaleAnimation m_buttonScaleAnimation = null!;
    private ParticleSystem m_lockParticle = null!;

    [PublicAPI]
    public Button Button => m_button;

    internal static UpgradableAreaUnlockAnimation Add(Transform parent)
    {
        SceneObject root = new("Unlock", parent);
        return root.AddComponent<UpgradableAreaUnlockAnimation>(a =>
        {
            a.AddScreen(root.Transform.AddScreen("Area unlock", Order, isActive: false));
            // Hangs on the root and not in the screen, so BreakLock has to move it to the lock.
            SceneObject burst = new("Burst", root.Transform);
            burst.Transform.LocalScale = new Vector3(2f);
            a.m_lockParticle = ParticleSystem.Add(burst, EngineHost.Current.Assets.Get<ParticleEffect>("effects/confetti"), GameLayers.MainCanvas, Order + 1);
            // Only BreakLock starts it.
            a.m_lockParticle.PlaysWhenEnabled = false;
        });
    }

    private void AddScreen(Canvas canvas)
    {
        Transform screen = canvas.Transform;
        screen.AddStage();
        screen.AddRibbon("New Area!", Hue.Red, new Vector2(0f, 600f));
        m_cityInfoView = CityInfoView.Add(screen, new Vector2(0f, 80f));
        m_button = screen.AddButton("Let's go!", place: new Vector2(0f, -480f));
        m_buttonAnimator = m_button.SceneObject.AddComponent<Animator>(a =>
        {
            a.Controller = EngineHost.Current.Assets.Get<AnimatorController>("beckon");
            // Switched on when the button has finished scaling in, so it doesn't beckon before
            // that.
            a.Enabled = false;
        });
        // Sets no starting scale; SequenceLoop puts the button to zero before each run.
        m_buttonScaleAnimation = m_button.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = m_button.Transform;
            a.SetIn(Vector3.One, 0.3f, JTEase.OutBack);
            a.SetOut(Vector3.Zero, 0.2f, JTEase.InQuad);
        });
        CanvasGroup group = canvas.SceneObject.AddComponent<CanvasGroup>();
        AnimationBase fade = canvas.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = group;
            a.SetIn(1f, 0.8f, JTEase.OutQuint);
            a.SetOut(0f, 0.3f);
        });
        // PlayAnimations takes the length of its wait from the first entry, so the fade must stay
        // first.
        m_fadeAnimation = canvas.SceneObject.AddComponent<AnimationGroup>(g => (g.TargetCanvas, g.Animations) = (canvas, [fade]));
    }
}
