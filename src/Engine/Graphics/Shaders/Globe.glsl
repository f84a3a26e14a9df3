// The near half of a ball with seas and lands, over which a ring of light spreads. A vertex brings its direction from the
// ball's middle in its two texture coordinates. A paint with alpha covers the lands.
uniform vec4 _Paint = vec4(0.0, 0.0, 0.0, 0.0);
uniform vec4 _ScanOrigin = vec4(0.0, 0.0, 0.0, 0.0);
uniform float _ScanRadius = 0.0;
uniform float _ScanLength = 0.0;
// The middle and the radius in the world.
uniform vec4 _Ball = vec4(0.0, 0.0, 1.0, 0.0);

void main()
{
    vec3 p = normalize(vec3(v_uv, v_uv1.x));
    vec3 q = p + 0.22 * sin(4.0 * p.yzx + 1.3) + 0.07 * sin(11.0 * p.zxy) + 0.02 * sin(27.0 * p.yzx);
    float height = sin(3.4 * q.x + 1.6) * cos(2.9 * q.y) + 0.6 * sin(4.1 * q.z + 0.4);
    float edge = fwidth(height);
    if (!gl_FrontFacing)
        discard;

    vec3 ground = mix(vec3(0.17, 0.5, 0.9), vec3(0.4, 0.8, 1.0), smoothstep(-0.35, 0.1, height));
    ground = mix(ground, vec3(0.98, 0.9, 0.66), smoothstep(0.1 - edge, 0.1 + edge, height));
    ground = mix(ground, mix(vec3(0.6, 0.88, 0.3), vec3(0.2, 0.62, 0.24), height - 0.2), smoothstep(0.2 - edge, 0.2 + edge, height));
    vec2 across = (v_world - _Ball.xy) / _Ball.z;
    vec3 normal = vec3(across, sqrt(max(0.0, 1.0 - dot(across, across))));
    vec3 lit = mix(ground, _Paint.rgb, _Paint.a) * (0.62 + 0.45 * dot(normal, vec3(-0.4, 0.45, 0.8)));

    float behind = _ScanRadius - distance(p, _ScanOrigin.xyz);
    float scan = step(0.0, behind) * max(0.0, 1.0 - behind / max(_ScanLength, 0.001)) * clamp(1.4 - _ScanRadius, 0.0, 0.6);
    o_color = vec4(lit + scan, 1.0) * v_color;
}
