// A round line, in world units.
uniform vec2 _Center = vec2(0.0, 0.0);
uniform float _Radius = 1.0;
uniform float _HalfThickness = 0.1;

void main()
{
    float inside = _HalfThickness - abs(distance(v_world, _Center) - _Radius);
    o_color = texture(_MainTex, v_uv) * v_color;
    o_color.a *= clamp(inside / fwidth(inside) + 0.5, 0.0, 1.0);
}
