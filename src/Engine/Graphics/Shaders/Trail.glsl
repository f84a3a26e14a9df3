// A ribbon of changing width carries its width as a divisor, which keeps the texture from shearing.
void main()
{
    vec2 uv = v_uv1.x > 0.0 ? v_uv / v_uv1.x : v_uv;
    o_color = texture(_MainTex, uv) * v_color;
}
