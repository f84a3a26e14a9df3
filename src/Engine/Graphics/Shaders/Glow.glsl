// Light around a shape whose alpha falls from 1 deep inside over 0.5 at the edge to 0 far outside.
uniform vec4 _GlowColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _GlowWidth = 0.8;
uniform float _GlowSoftness = 1.0;
uniform float _GlowIntensity = 1.0;

void main()
{
    float outside = 1.0 - 2.0 * texture(_MainTex, v_uv).a;
    float fade = max(_GlowWidth * _GlowSoftness, fwidth(outside));
    float light = clamp((_GlowWidth - outside) / fade, 0.0, 1.0);
    o_color = v_color * _GlowColor;
    o_color.a *= min(light * light * _GlowIntensity, 1.0);
}
