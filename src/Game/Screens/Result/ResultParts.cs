/*
 * Creates the particle effects of the result screens, scaled for the canvas, sorted just above it
 * and silent until played.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

internal static class ResultParts
{
    /// <summary>Adds an effect that is drawn just above the screens of a won level.</summary>
    public static ParticleSystem AddParticles(Transform parent, string effect, Vector2 place)
    {
        RectTransform rect = parent.AddRect("Particles", place, Vector2.Zero);
        // Scales the effect from world units to canvas units.
        rect.LocalScale = new Vector3(UiImage.UnitsPerWorldUnit);
        ParticleEffect data = EngineHost.Current.Assets.Get<ParticleEffect>(effect);
        ParticleSystem particles = ParticleSystem.Add(rect.SceneObject, data, GameLayers.MainCanvas, CanvasOrder.Of(UILayer.Three) + 1);
        // Turned off so that activating the screen doesn't set the effect off; the caller has to
        // call Play.
        particles.PlaysWhenEnabled = false;
        return particles;
    }
}
