/*
 * Builds the celebration screen under a root that stays inactive until all its parts are wired.
 * Add creates the canvas, a screen-filling shade that doubles as the skip button, the logo, two
 * confetti emitters and the popup component, then an alpha fade for entering and leaving. The
 * popup receives the logo and emitters as fields, and its event and timing code in the other half
 * of the class drives them from there.
 */
using System.Numerics;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class LevelCompletedAnimationPopup
{
    private static readonly Vector2 s_ribbonSize = new(1020f, 255f);

    public static void Add(Transform parent, Camera camera)
    {
        // The owner on the root and the popup's State below share this one instance, which is what
        // ties this root to that state.
        UIIdentity identity = new() { Name = "UI_LevelCompleted_Identity" };
        SceneObject root = new("LevelCompleted", parent, isRect: true, isActive: false);
        Canvas canvas = root.AddComponent<Canvas>(c =>
        {
            c.Camera = camera;
            c.SortingLayer = GameLayers.MainCanvas;
        });
        root.AddComponent<UIIdentityOwner>(o => o.IdentityAsset = identity);

        // Taps anywhere end the celebration.
        UiImage shade = root.Transform.AddRect("Shade", Vector2.Zero, Vector2.Zero).SceneObject.AddComponent<UiImage>(i =>
            i.Color = new Color(0f, 0f, 0f, 0.35f));
        shade.RectTransform.Fill();
        Button skip = shade.SceneObject.AddComponent<Button>();

        Transform logo = AddLogo(root.Transform);
        // The fields are filled in the setup callback, before the root is activated at the end,
        // since the popup's callbacks use them without null checks.
        root.AddComponent<LevelCompletedAnimationPopup>(p =>
        {
            p.Canvas = canvas;
            p.ActionButton = skip;
            p.State = new UIState { Name = "UI_LevelCompleted_State", Identities = [identity] };
            p.m_logo = logo;
            p.m_confetti = [AddConfetti(root.Transform, -420f), AddConfetti(root.Transform, 420f)];
            p.m_sound = EngineHost.Current.Assets.Get<AudioClip>("ui/star_3");
        });
        root.AddComponent<AnimationGroup>(g => (g.TargetCanvas, g.Animations) = (canvas,
        [
            root.AddComponent<CanvasGroupAlphaAnimation>(a =>
            {
                // The group that the fade drives is created here, on the root, so shade, logo and
                // text fade together.
                a.Target = root.AddComponent<CanvasGroup>();
                a.SetIn(1f, 0.2f);
                a.SetOut(0f, 0.25f);
            }),
        ]));
        root.SetActive(true);
    }

    /// <summary>
    /// Returns the common parent of stars, ribbon and text, so the popup can scale them as one.
    /// </summary>
    private static Transform AddLogo(Transform root)
    {
        RectTransform logo = root.AddRect("Logo", new Vector2(0f, 120f), Vector2.Zero);
        logo.AddImage("ui/star_full", new Vector2(-250f, 130f), 1.5f).Transform.LocalEulerAngles = new Vector3(0f, 0f, 14f);
        logo.AddImage("ui/star_full", new Vector2(250f, 130f), 1.5f).Transform.LocalEulerAngles = new Vector3(0f, 0f, -14f);
        logo.AddImage("ui/star_full", new Vector2(0f, 190f), 2.1f);
        logo.AddImage("ui/ribbon_red", Vector2.Zero, s_ribbonSize);
        logo.AddText("Well Done!", new Vector2(0f, 12f), 100f, UiParts.OnRed);
        return logo;
    }

    private static ParticleSystem AddConfetti(Transform root, float x)
    {
        RectTransform place = root.AddRect("Confetti", new Vector2(x, 300f), Vector2.Zero);
        // The effect's sizes are in world units, so the holder is scaled up to canvas units.
        place.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit);
        return ParticleSystem.Add(place.SceneObject, EngineHost.Current.Assets.Get<ParticleEffect>("effects/confetti"), GameLayers.MainCanvas, sortingOrder: 1);
    }
}
