// Smoke, dust and steam: a solid billow, lit from one side. Its opacity says how much of it is left: it is torn from its rim into ever smaller
// pieces, and never see-through, because large pale shapes look like stains. Where it would cover a figure, more of it is torn away.
// Fire is the same billow, white-hot where it lasts longest and red at its rim. Both share a draw call: fire's texture begins at x = 2.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float fire;

#ifdef VERTEX
void main() {
    fire = step(1.5, vertexUv.x);
    uv = vertexUv - vec2(fire * 2., 0);
    tint = vertexColor;
    if (fire < .5)
        tint.a *= 1. - vertexUv2.x;
    gl_Position = _ViewProjection * vec4(place(), 1);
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

    float torn = pow(gone, 1.6);
    color = vec4(tint.rgb * mix(vec3(.70, .69, .75), vec3(1.07, 1.05, 1.), billow.r), smoothstep(torn, torn + .14, billow.a));
}
#endif
