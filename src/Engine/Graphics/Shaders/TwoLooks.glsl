// The sprite holds two pictures, one above the other. The upper one shows above the share of the height in v_uv1.y, the lower
// one below it. The area is the sprite's place in its texture.
uniform vec4 _Area = vec4(0.0, 0.0, 1.0, 1.0);

void main()
{
    vec2 place = (v_uv - _Area.xy) / _Area.zw;
    place.y = 0.5 * (clamp(place.y, 0.1, 0.9) + step(v_uv1.y, clamp(place.y, 0.001, 0.999)));
    o_color = textureLod(_MainTex, _Area.xy + place * _Area.zw, 0.0) * v_color;
}
