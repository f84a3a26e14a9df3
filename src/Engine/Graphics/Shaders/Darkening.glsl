// A colour over everything but a round hole, in world units.
uniform vec2 _Center = vec2(0.0, 0.0);
uniform float _Radius = 1.0;
uniform vec4 _MaskColor = vec4(0.0, 0.0, 0.0, 0.7);

void main()
{
    float outside = distance(v_world, _Center) - _Radius;
    o_color = _MaskColor * v_color;
    o_color.a *= clamp(outside / fwidth(outside) + 0.5, 0.0, 1.0);
}
