/*
 * Shows text effects in one column: a looping line for each animation preset in the assets, then a
 * line bent along a curve and one with a colour gradient. Position runs down through y, which the
 * loop leaves at the row of the bent line.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Texts whose letters move one after the other, in every way there is; a bent one and one in two colours.</summary>
internal static class LettersPage
{
    private const float Pitch = 260f;

    [GalleryPage("letters")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.NightBlue;
        Transform canvas = UiParts.AddCanvas("Letters", ViewCamera.Main).Transform;
        IReadOnlyList<TextAnimationPreset> presets = EngineHost.Current.Assets.GetAll<TextAnimationPreset>("text_animation");
        // Centres the presets and the two extra lines. With four presets there are six rows, from
        // (4 + 1) / 2 * 260 = 650 down to -650.
        float y = (presets.Count + 1) / 2f * Pitch;
        foreach (TextAnimationPreset preset in presets)
        {
            UiText text = canvas.AddText($"Look, letters {preset.Name}!", new Vector2(0f, y), 88f, UiParts.OnBlue);
            text.SceneObject.AddComponent<TextAnimation>(a =>
            {
                a.Texts = [text];
                a.Preset = preset;
                // Repeats with a pause of 0.8 seconds, so that the effect can be watched without
                // reloading the page.
                a.IsLooping = true;
                a.LoopCycleDelay = 0.8f;
            });
            y -= Pitch;
        }

        UiText bent = canvas.AddText("Round the river bend", new Vector2(0f, y), 88f, UiParts.OnBlue);
        // An even arch: 0 at both ends and 1 in the middle. The slopes of 4 and -4 at the ends are
        // those of the parabola 4t(1 - t), which has the same peak.
        Curve bow = new(new Keyframe(0f, 0f, 4f, 4f), new Keyframe(0.5f, 1f), new Keyframe(1f, 0f, -4f, -4f));
        bent.SceneObject.AddComponent<WarpText>(w =>
        {
            w.VertexCurve = bow;
            w.CurveScale = 60f;
            w.OverrideBounds = false;
        });
        // y still belongs to the bent line, hence one more step down.
        UiText gradient = canvas.AddText("From gold to red", new Vector2(0f, y - Pitch), 120f, UiParts.OnRed);
        gradient.SceneObject.AddComponent<UIGradient>().SetColors(Color.FromHex("#fff27a"), Color.FromHex("#ff8a2b"));
    }
}
