/*
 * Shows all particle effects in a grid of four columns, each with its name below it. Build sets up
 * the camera and the page; OnCreated places the systems and labels, then starts a routine that
 * replays them together every two seconds.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.App.Gallery;

/// <summary>Every particle effect, played again and again.</summary>
internal sealed class EffectsPage : Component
{
    private const int Columns = 4;
    private const float Pitch = 3.4f;
    private const float SecondsBetweenPlays = 2f;

    private readonly List<ParticleSystem> m_systems = [];

    public static void Build()
    {
        ViewCamera.Add(Columns * Pitch).Background = UiParts.NightBlue;
        new SceneObject("Effects").AddComponent<EffectsPage>();
    }

    protected override void OnCreated()
    {
        Transform canvas = UiParts.AddCanvas("Names", ViewCamera.Main).Transform;
        // Four cells span both the camera's width and the canvas, so one cell position, scaled by
        // Pitch or by this, puts a label under its effect.
        float unitsPerCell = Canvas.ReferenceWidth / Columns;
        IReadOnlyList<ParticleEffect> effects = EngineHost.Current.Assets.GetAll<ParticleEffect>("effects");
        for (int i = 0; i < effects.Count; i++)
        {
            // Centres the grid, with the first row on top. Ten effects fill three rows at 1, 0 and
            // -1; effect 5 gets column -0.5 and row 0. The division by Columns is between integers
            // and must stay so, or rows would slant.
            Vector2 cell = new((i % Columns) - ((Columns - 1) / 2f), ((effects.Count - 1) / Columns / 2f) - (i / Columns));
            SceneObject place = new(effects[i].Name, Transform);
            place.Transform.LocalPosition = new Vector3(cell * Pitch, 0f);
            m_systems.Add(ParticleSystem.Add(place, effects[i]));
            canvas.AddText(effects[i].Name, (cell * unitsPerCell) - new Vector2(0f, 0.4f * unitsPerCell), 36f, UiParts.OnBlue);
        }

        StartRoutine(PlayAgainAndAgain());
    }

    private IEnumerator PlayAgainAndAgain()
    {
        // Ends only with the routine itself; the yield hands control back between rounds.
        while (true)
        {
            foreach (ParticleSystem system in m_systems)
                system.Play();
            yield return new WaitSeconds(SecondsBetweenPlays);
        }
    }
}
