// A tint above 1 adds light, so that dark parts of the picture brighten too.
void main()
{
    vec4 picture = texture(_MainTex, v_uv);
    vec3 light = max(v_color.rgb - 1.0, 0.0);
    o_color = vec4(picture.rgb * min(v_color.rgb, 1.0) + light, picture.a * v_color.a);
}
