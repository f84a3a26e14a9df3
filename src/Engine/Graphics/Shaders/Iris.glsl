// A picture in which a round hole opens, in world units. At an _Alpha of 1 its radius is _Reach.
uniform vec2 _Center = vec2(0.0, 0.0);
uniform float _Reach = 1.0;
uniform float _Alpha = 0.0;

void main()
{
    float edge = 0.04 * _Reach;
    float radius = _Alpha * (_Reach + edge);
    o_color = texture(_MainTex, v_uv) * v_color;
    o_color.a *= smoothstep(radius - edge, radius, distance(v_world, _Center));
}
