/*
 * Loads the engine with sprites that move one by one. Fill makes a single sprite that all
 * renderers share, and gives each renderer a child object with a random place and velocity.
 * OnUpdate then writes each transform once a frame; before Fill its list is empty and it does
 * nothing.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Bench;

/// <summary>Sprites that all move in every frame, each through its own scene object.</summary>
public sealed class SpriteStorm : Component
{
    private const int TextureSize = 128;

    private readonly List<(Transform Transform, Vector2 Velocity)> m_sprites = [];
    /// <summary>
    /// Half the camera's world size: how far from the middle a sprite may get on each axis before
    /// it turns.
    /// </summary>
    private Vector2 m_reach;

    /// <param name="pixels">Edge of a sprite on the screen.</param>
    public void Fill(int count, int pixels, Camera camera)
    {
        m_reach = camera.WorldSize / 2f;
        Sprite sprite = new("ball", PaintBall(), new Rect(0f, 0f, TextureSize, TextureSize), pixelsPerUnit: TextureSize);
        // The texture is one world unit wide, so the scale is the sprite's size in units: 64
        // pixels make 64 / 1280, a twentieth of the world's height.
        float scale = pixels * camera.WorldSize.Y / 1280f;
        // The fixed seed repeats the same places and velocities in each run, which keeps the
        // figures comparable.
        Random random = new(1);
        for (int i = 0; i < count; i++)
        {
            SpriteRenderer renderer = new SceneObject("ball", Transform).AddComponent<SpriteRenderer>();
            renderer.Sprite = sprite;
            renderer.Transform.LocalScale = new Vector3(scale, scale, 1f);
            Vector2 place = (new Vector2(random.NextSingle(), random.NextSingle()) - new Vector2(0.5f)) * camera.WorldSize;
            renderer.Transform.LocalPosition = new Vector3(place, 0f);
            // Units a frame, not a second, so the frame rate doesn't change the path.
            m_sprites.Add((renderer.Transform, new Vector2(random.NextSingle(), random.NextSingle()) * 0.02f));
        }
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < m_sprites.Count; i++)
        {
            (Transform transform, Vector2 velocity) = m_sprites[i];
            Vector3 place = transform.LocalPosition + new Vector3(velocity, 0f);
            // The step over the edge is still taken, and the turned velocity undoes it in the next
            // frame: with a reach of 5, 4.99 + 0.02 gives 5.01, then 4.99 again.
            if (MathF.Abs(place.X) > m_reach.X || MathF.Abs(place.Y) > m_reach.Y)
                m_sprites[i] = (transform, -velocity);
            transform.LocalPosition = place;
        }
    }

    private static Texture PaintBall()
    {
        byte[] pixels = new byte[TextureSize * TextureSize * 4];
        for (int i = 0; i < TextureSize * TextureSize; i++)
        {
            float x = ((i % TextureSize) + 0.5f) * 2f / TextureSize - 1f;
            float y = ((i / TextureSize) + 0.5f) * 2f / TextureSize - 1f;
            // The distance to the rim in texels, cut to 0 to 1, so that the rim fades within one
            // texel.
            float edge = Math.Clamp((1f - MathF.Sqrt((x * x) + (y * y))) * TextureSize / 2f, 0f, 1f);
            pixels[4 * i] = 230;
            pixels[(4 * i) + 1] = (byte)(120 + (60 * y));
            pixels[(4 * i) + 2] = (byte)(90 + (40 * x));
            pixels[(4 * i) + 3] = (byte)(255 * edge);
        }

        return new Texture("ball", TextureSize, TextureSize, pixels);
    }
}
