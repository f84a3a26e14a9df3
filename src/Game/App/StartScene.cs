/*
 * Fills the view with one picture, using a camera that is 9 units wide at any aspect.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App;

/// <summary>What the player sees first: the town by the river.</summary>
public static class StartScene
{
    private const float UnitsAcross = 9f;

    public static void Build(GameScene scene)
    {
        EngineHost host = EngineHost.Current;
        SceneObject cameraObject = new("Camera");
        Camera camera = cameraObject.AddComponent<Camera>(c =>
        {
            // The size is half the height: at an aspect of 0.5625 the view is 16 units high, which
            // gives 8.
            c.OrthographicSize = UnitsAcross / host.View.Aspect / 2f;
            c.Background = Color.Black;
        });

        Sprite town = host.Assets.Get<Sprite>("backgrounds/morning_quay");
        SceneObject background = new("Town");
        background.AddComponent<SpriteRenderer>(r => r.Sprite = town);
        Vector2 scale = camera.WorldSize * town.PixelsPerUnit / town.PixelRect.Size;
        // The larger factor covers the view without distortion. A picture of 9 by 12 units in a
        // view of 9 by 16 grows by 4/3 to 12 by 16 and overhangs at the sides.
        background.Transform.LocalScale *= Math.Max(scale.X, scale.Y);
    }
}
