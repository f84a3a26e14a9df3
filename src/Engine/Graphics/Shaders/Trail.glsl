// A ribbon of changing width carries its width as a divisor, which keeps the texture from shearing.
void main()
{
    float divisor = v_uv1.x > 0.0 ? v_uv1.x : 1.0;

    // The texture needn't end at the edges of the ribbon, so they are smoothed here.
    float across = v_uv1.y / divisor;
    float pixelsToEdge = (1.0 - abs(across)) / max(fwidth(across), 1e-6);
    o_color = texture(_MainTex, v_uv / divisor) * v_color * vec4(1.0, 1.0, 1.0, clamp(pixelsToEdge, 0.0, 1.0));
}
