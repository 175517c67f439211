// Smoke, dust and steam: a billow of solid balls in the light of the sun. Its opacity says how much of it is left: each ball shrinks, the small ones
// are gone first, and none is ever see-through, because large pale shapes look like stains.
// Fire is the same billow: white-hot at first, then yellow and orange from its rim, and at last soot that glows between its balls. Both share a draw
// call: fire's texture begins at x = 2. The upper half of the texture is dust.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float fire;
varying vec2 sun;               // where the light comes from, as the texture lies

#ifdef VERTEX
void main() {
    fire = step(1.5, vertexUv.x);
    uv = vertexUv - vec2(fire * 2., 0);
    tint = vertexColor;
    float sine = sin(vertexUv2.x), cosine = cos(vertexUv2.x);
    sun = mat2(cosine, -sine, sine, cosine) * vec2(-.6, .68);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

const vec2 FORMS = vec2(4, 2);
const float OUTSIDE = .1;

void main() {
    vec4 ball = texture(_MainTex, uv);
    float gone = 1. - tint.a, shrunk = .4 * gone * sqrt(gone), left = ball.a - OUTSIDE - shrunk;
    float cover = clamp(left / max(fwidth(ball.a) * 1.4, .004) + .5, 0., 1.);
    vec2 side = (ball.rg * 2. - 1.) / max(1. - shrunk / max(ball.b, .01), .05), place = fract(uv * FORMS) * 2. - 1.;
    float facing = sqrt(max(1. - dot(side, side), 0.));
    // The same billow, turned, lends smaller bumps to large ones.
    float bump = texture(_MainTex, (floor(uv * FORMS) + .5 + vec2(-.36, .36) * place.yx) / FORMS).a - .4;
    float light = dot(side, sun) * .55 + facing * .3 + dot(place, sun) * .45 + bump * .3;
    float dust = step(.5, uv.y);
    vec3 below = mix(vec3(.62, .61, .72), vec3(.82, .67, .55), dust), aside = mix(vec3(.87, .86, .88), vec3(.94, .86, .78), dust);
    vec3 smoke = mix(below, aside, smoothstep(-.42, -.06, light));
    smoke = mix(smoke, vec3(1.1, 1.06, .98), smoothstep(.22, .56, light));
    if (fire < .5) {
        color = vec4(tint.rgb * smoke, cover);
        return;
    }

    // Tinted fire is magic: its own colour takes the place of yellow and red, and it leaves no soot.
    float magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    float heat = 1.02 - length(place) * .5 - gone * 1.5 + (facing - .5) * mix(.7, -.9, min(gone * 1.8, 1.)) - light * .12
        + bump * .8;
    vec3 paint = mix(vec3(.42, .34, .33) * smoke, tint.rgb * .5, magic);
    paint = mix(paint, mix(vec3(.88, .28, .05), tint.rgb * .8, magic), smoothstep(-.1, .08, heat));
    paint = mix(paint, mix(vec3(1., .53, .09), tint.rgb, magic), smoothstep(.1, .3, heat));
    paint = mix(paint, mix(vec3(1., .80, .27), mix(tint.rgb, vec3(1), .4), magic), smoothstep(.38, .6, heat));
    paint = mix(paint, vec3(1., .98, .84), smoothstep(.68, .9, heat));
    color = vec4(mix(tint.rgb, vec3(1), magic) * paint, cover);
}
#endif
