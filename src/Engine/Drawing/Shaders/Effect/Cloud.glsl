// Smoke, dust and steam: a soft billow in three tones. Its opacity says how much of it is left: it thins out and shrinks.
// Where people fight, it is a little thinner, but dense enough for several to be one body.
// Fire is the same billow, white-hot where it lasts longest and red at its rim. Both share a draw call: fire's texture begins at x = 2.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float fire;
varying float density;

#ifdef VERTEX
void main() {
    const float HEADS = 1.2, CLEAR = 4.;    // metres above the ground
    vec3 world = place();
    fire = step(1.5, vertexUv.x);
    uv = vertexUv - vec2(fire * 2., 0);
    tint = vertexColor;
    density = mix(.74, .86, smoothstep(HEADS, CLEAR, world.y)) * (1. - vertexUv2.x);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 billow = texture(_MainTex, uv);
    float gone = 1. - tint.a;
    if (fire > .5) {
        float heat = billow.g + billow.r * .16 - gone * 1.15;
        // Tinted fire is magic: its own colour takes the place of red and orange.
        float magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
        vec3 paint = mix(mix(vec3(.70, .17, .05), tint.rgb * .6, magic), mix(vec3(.97, .42, .07), tint.rgb, magic), smoothstep(.10, .16, heat));
        paint = mix(paint, mix(vec3(1., .72, .20), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.36, .42, heat));
        paint = mix(paint, vec3(1., .97, .78), smoothstep(.66, .74, heat));
        color = vec4(mix(tint.rgb, vec3(1), magic) * paint, smoothstep(gone, gone + .08, billow.g) * min(tint.a * 3., 1.));
        return;
    }

    // It goes by tearing: a pale disc over others would look like glass.
    float left = smoothstep(gone * .8, gone * .8 + .16, billow.a);
    color = vec4(tint.rgb * mix(vec3(.74, .73, .78), vec3(1.04, 1.02, .98), billow.r), left * min(tint.a * 2.5, 1.) * density);
}
#endif
