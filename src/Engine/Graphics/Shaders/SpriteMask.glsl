// Marks the pixels that it covers in the stencil. The clear part of a picture marks nothing.
void main()
{
    o_color = texture(_MainTex, v_uv) * v_color;
    if (o_color.a < 0.1)
        discard;
}
