// The outline of the picture in one colour. _ShadowOffset moves it.
uniform vec4 _ShadowColor = vec4(0.04, 0.07, 0.18, 0.35);

void main()
{
    o_color = vec4(_ShadowColor.rgb, _ShadowColor.a * v_color.a * texture(_MainTex, v_uv).a);
}
