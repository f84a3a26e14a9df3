void main()
{
    o_color = texture(_MainTex, v_uv) * v_color;
}
