// Text from a font's distance fields. Lengths are shares of the reach of the fields: 1 is as far as they go.
uniform vec4 _FaceColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _FaceDilate = 0.0;
uniform vec4 _OutlineColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _OutlineWidth = 0.0;
uniform vec4 _UnderlayColor = vec4(0.0, 0.0, 0.0, 0.0);
uniform float _UnderlayOffsetX = 0.0;
uniform float _UnderlayOffsetY = 0.0;
uniform float _UnderlayDilate = 0.0;
uniform float _UnderlaySoftness = 0.0;

// From the field's 0 to its 1, in pixels of the picture.
float pixelsPerField(vec2 size)
{
    vec2 dx = dFdx(v_uv) * size;
    vec2 dy = dFdy(v_uv) * size;
    return v_uv1.x * inversesqrt(max(0.5 * (dot(dx, dx) + dot(dy, dy)), 1e-8));
}

vec4 over(vec4 top, vec4 below)
{
    return top + below * (1.0 - top.a);
}

vec4 cover(vec4 color, float amount)
{
    return vec4(color.rgb, 1.0) * color.a * clamp(amount, 0.0, 1.0);
}

void main()
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    float pixels = pixelsPerField(size);
    vec4 field = texture(_MainTex, v_uv);

    // A picture among the glyphs has no field.
    if (v_uv1.x == 0.0)
    {
        o_color = field * v_color;
        return;
    }

    float dilate = 0.5 * (_FaceDilate + v_uv1.y);
    float sharp = max(min(field.r, field.g), min(max(field.r, field.g), field.b));
    vec4 color = cover(vec4(v_color.rgb, 1.0) * _FaceColor, (sharp - 0.5 + dilate) * pixels + 0.5);
    if (_OutlineWidth > 0.0)
        color = over(color, cover(_OutlineColor, (field.a - 0.5 + dilate + 0.5 * _OutlineWidth) * pixels + 0.5));
    if (_UnderlayColor.a > 0.0)
    {
        vec2 offset = 0.5 * vec2(_UnderlayOffsetX, _UnderlayOffsetY) * v_uv1.x / size;
        float below = texture(_MainTex, v_uv - offset).a - 0.5 + dilate + 0.5 * (_OutlineWidth + _UnderlayDilate);
        float soft = 0.5 * _UnderlaySoftness * pixels + 1.0;
        color = over(color, cover(_UnderlayColor, below * pixels / soft + 0.5));
    }

    o_color = vec4(color.rgb / max(color.a, 1e-5), color.a * v_color.a);
}
