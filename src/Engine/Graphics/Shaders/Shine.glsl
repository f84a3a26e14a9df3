// A slanted band of light that crosses the sprite as the location goes from 0 to 1. The area is the sprite's place in its texture.
uniform float _ShineLocation = 0.0;
uniform vec4 _ShineArea = vec4(0.0, 0.0, 1.0, 1.0);

void main()
{
    vec4 picture = texture(_MainTex, v_uv) * v_color;
    vec2 place = (v_uv - _ShineArea.xy) / _ShineArea.zw;
    float away = abs(0.7 * place.x + 0.3 * place.y - mix(-0.15, 1.15, _ShineLocation));
    o_color = vec4(picture.rgb + 0.55 * (1.0 - smoothstep(0.0, 0.15, away)), picture.a);
}
