// Soft bands of light that wander over the world as the time goes on, so that they pass from one tile to the next.
uniform float _CustomTime = 0.0;

void main()
{
    vec4 picture = texture(_MainTex, v_uv) * v_color;
    float wave = sin(1.3 * v_world.x - 0.9 * v_world.y - 1.1 * _CustomTime + 0.6 * sin(2.1 * v_world.y + 0.7 * _CustomTime));
    o_color = vec4(picture.rgb * (1.0 + 0.16 * smoothstep(0.6, 1.0, wave)), picture.a);
}
