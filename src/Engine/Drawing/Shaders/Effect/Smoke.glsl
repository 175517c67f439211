// Smoke, dust and steam: puffs in three painted tones. Their edges are soft enough for several to melt into one plume. As a puff fades, its edge
// grows softer still, and it wears away from its rim and at the thin places within, so that it breaks into wisps.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying vec2 sun;               // where the light comes from, as the texture lies
varying float dust;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    dust = vertexUv2.y;
    float sine = sin(vertexUv2.x), cosine = cos(vertexUv2.x);
    sun = mat2(cosine, -sine, sine, cosine) * vec2(-.6, .68);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

const float TONE = .13;          // how softly the tones flow into each other, as half the way between them

void main() {
    vec4 puff = texture(_MainTex, uv);
    float gone = clamp(1. - tint.a, 0., 1.), left = puff.a - gone * (.02 + .8 * puff.b);
    float cover = smoothstep(.02, .34 + .3 * gone, left) * (1. - gone * sqrt(gone)) * .95;
    float light = dot(puff.rg * 2. - 1., sun) + (puff.b - .5) * .3;
    vec3 shade = mix(vec3(.75, .70, .74), vec3(.90, .82, .74), dust), lit = mix(vec3(1.2, 1.16, 1.08), vec3(1.07, 1.05, 1.), dust);
    vec3 tone = mix(shade, vec3(.98, .96, .95), smoothstep(-.2 - TONE, -.2 + TONE, light));
    color = vec4(tint.rgb * mix(tone, lit, smoothstep(.24 - TONE, .24 + TONE, light)), cover);
}
#endif
