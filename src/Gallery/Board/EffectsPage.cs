/*
 * Lays out all particle effects in a grid with their names beneath and replays each in a routine
 * of its own. The same cell coordinates place the effect in the world and its name on the canvas,
 * scaled by Pitch for the one and by canvas units for the other. Effects that emit by distance are
 * also moved to and fro by an endless tween.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Every particle effect, played again and again.</summary>
internal sealed class EffectsPage : Component
{
    private const int Columns = 4;
    private const float Pitch = 3.4f;
    private const float PauseSeconds = 0.2f;

    /// <summary>For effects that leave a trail.</summary>
    private const float TravelSeconds = 0.8f;

    [GalleryPage("effects")]
    public static void Build()
    {
        ViewCamera.Add(Columns * Pitch).Background = UiParts.NightBlue;
        new SceneObject("Effects").AddComponent<EffectsPage>();
    }

    protected override void OnCreated()
    {
        Transform canvas = UiParts.AddCanvas("Names", ViewCamera.Main).Transform;
        float unitsPerCell = Canvas.ReferenceWidth / Columns;
        IReadOnlyList<ParticleEffect> effects = EngineHost.Current.Assets.GetAll<ParticleEffect>("effects");
        for (int i = 0; i < effects.Count; i++)
        {
            // Counted from the middle of the grid, with rows going down. Of ten effects, number 5
            // is in column 1 of row 1, which gives (-0.5, 0).
            Vector2 cell = new((i % Columns) - ((Columns - 1) / 2f), ((effects.Count - 1) / Columns / 2f) - (i / Columns));
            SceneObject place = new(effects[i].Name, Transform);
            place.Transform.LocalPosition = new Vector3(cell * Pitch, 0f);
            StartRoutine(PlayAgainAndAgain(ParticleSystem.Add(place, effects[i])));
            if (effects[i].RateOverDistance.Max > 0f)
                Carry(place.Transform);
            canvas.AddText(effects[i].Name, (cell * unitsPerCell) - new Vector2(0f, 0.4f * unitsPerCell), 36f, UiParts.OnBlue);
        }
    }

    /// <summary>
    /// Swings the place 0.85 units to either side of its cell. It is shifted before the tween is
    /// made, because a tween reads its start at that moment; the cell position must therefore be
    /// set already. The loop count of -1 is never used up, as the tween manager counts down
    /// positive numbers only.
    /// </summary>
    private static void Carry(Transform place)
    {
        Vector3 way = new(0.5f * Pitch, 0f, 0f);
        place.LocalPosition -= way / 2f;
        place.JTLocalMoveBy(way, TravelSeconds, JTEase.InOutSine).SetLoops(TweenLoopType.Yoyo, -1);
    }

    /// <summary>
    /// Waits a frame at a time while the effect plays. The pause also gives control back when an
    /// effect ends at once, so the endless loop cannot hold up a frame.
    /// </summary>
    private static IEnumerator PlayAgainAndAgain(ParticleSystem system)
    {
        while (true)
        {
            system.Play();
            while (system.IsPlaying)
                yield return null;
            yield return new WaitSeconds(PauseSeconds);
        }
    }
}
