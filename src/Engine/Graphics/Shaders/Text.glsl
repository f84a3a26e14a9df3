// Text from a font's distance fields, in layers from back to front: underlay, outline, face. Lengths are shares of the
// reach of the fields; outline and dilations together can't go beyond 1.
uniform vec4 _FaceColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _FaceDilate = 0.0;
uniform vec4 _OutlineColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _OutlineWidth = 0.0;
uniform vec4 _UnderlayColor = vec4(0.0, 0.0, 0.0, 0.0);
uniform float _UnderlayDilate = 0.0;
uniform float _UnderlaySoftness = 0.0;

// Pixels of the picture from the 0 of the fields to their 1, whose distance in texels comes with the vertices.
float pixelsPerField()
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 dx = dFdx(v_uv) * size;
    vec2 dy = dFdy(v_uv) * size;
    return v_uv1.x * inversesqrt(max(0.5 * (dot(dx, dx) + dot(dy, dy)), 1e-8));
}

void main()
{
    vec4 field = texture(_MainTex, v_uv);
    float pixels = pixelsPerField();

    // A picture among the glyphs has no field.
    if (v_uv1.x == 0.0)
    {
        o_color = field * v_color;
        return;
    }

    int layer = int(v_uv1.y + 0.01);
    float dilate = 0.5 * (_FaceDilate + v_uv1.y - float(layer)) - 0.5;
    float face = (max(min(field.r, field.g), min(max(field.r, field.g), field.b)) + dilate) * pixels;
    float around = (field.a + dilate + 0.5 * _OutlineWidth) * pixels;
    if (layer == 0)
    {
        o_color = v_color * _FaceColor * vec4(1.0, 1.0, 1.0, clamp(face + 0.5, 0.0, 1.0));
        return;
    }

    // What overlaps behind the faces shows when a text fades, so it fades first.
    float alpha = v_color.a * v_color.a;
    if (layer == 1)
    {
        // A face hides this much of its own outline, less the edge that they share.
        float hidden = clamp(face - 0.5, 0.0, 1.0);
        o_color = _OutlineColor * vec4(1.0, 1.0, 1.0, alpha * clamp(around + 0.5, 0.0, 1.0) * (1.0 - hidden));
    }
    else
    {
        float softness = 1.0 + 0.5 * _UnderlaySoftness * pixels;
        around = (around + 0.5 * _UnderlayDilate * pixels) / softness;
        o_color = _UnderlayColor * vec4(1.0, 1.0, 1.0, alpha * clamp(around + 0.5, 0.0, 1.0));
    }
}
