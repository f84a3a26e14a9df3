/*
 * Moves and tints the characters of a built text as the preset asks at the present Time. A first
 * pass over the mesh finds the range of the character centres; a second gives each quad its
 * progress in time and its place across the text, and changes its four vertices. The changes add
 * to what the mesh holds, so it has to be rebuilt before each call.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

public sealed partial class TextAnimation
{
    private const float Threshold = 0.001f;

    private void Animate(TextLayout layout, TextAnimationPreset preset)
    {
        Span<Vertex> vertices = layout.Mesh.Vertices;
        float min = float.MaxValue;
        float max = float.MinValue;
        for (int i = 0; i < vertices.Length; i += 4)
        {
            float x = GetCenter(vertices.Slice(i, 4)).X;
            min = Math.Min(min, x);
            max = Math.Max(max, x);
        }

        for (int i = 0; i < vertices.Length; i += 4)
        {
            Span<Vertex> quad = vertices.Slice(i, 4);
            // With a delay of 0.05 and a duration of 0.5, character 4 at Time 0.45 has (0.45 -
            // 0.2) / 0.5 = 0.5.
            float progress = Math.Clamp((Time - (preset.DelayPerChar * (i / 4))) / preset.CharDuration, 0f, 1f);
            float place = max - min < Threshold ? 0f : (GetCenter(quad).X - min) / (max - min);
            Animate(quad, preset, progress, place);
        }
    }

    private void Animate(Span<Vertex> quad, TextAnimationPreset preset, float progress, float place)
    {
        float scaleNow = Math.Max(preset.ScaleCurve.Evaluate(progress), Threshold);
        float scaleHere = Math.Max(preset.ScaleOverText.Evaluate(place), Threshold);
        // Weight 0 leaves the size alone; a preset scale of 0.2 at weight 0.5 gives 0.6.
        float scale = 1f + (Weight * (Math.Max(scaleNow * scaleHere, Threshold) - 1f));
        // The smallest scale at full weight comes out just below the threshold, and the character keeps its size.
        if (MathF.Abs(scale) < Threshold)
            scale = 1f;
        float angle = Weight * (preset.RotationCurve.Evaluate(progress) + preset.RotationOverText.Evaluate(place));
        float lift = Weight * (preset.PositionYCurve.Evaluate(progress) + preset.PositionYOverText.Evaluate(place));
        Color color = Color.Lerp(
            Color.White, preset.ColorGradient.Evaluate(progress) * preset.ColorOverText.Evaluate(place), Math.Clamp(Weight, 0f, 1f));

        Vector3 center = GetCenter(quad);
        // These apply from left to right: the centre goes to the origin so that scale and turn
        // work about it, and the lift comes before the turn, so it tilts with the character.
        Matrix4x4 change = Matrix4x4.CreateTranslation(-center) * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(0f, lift, 0f)
            * Matrix4x4.CreateRotationZ(float.DegreesToRadians(angle)) * Matrix4x4.CreateTranslation(center);
        foreach (ref Vertex vertex in quad)
        {
            vertex.Position = Vector3.Transform(vertex.Position, change);
            vertex.Color = (vertex.Color * color).Clamp01();
        }
    }

    private static Vector3 GetCenter(ReadOnlySpan<Vertex> quad) => (quad[0].Position + quad[2].Position) / 2f;
}
