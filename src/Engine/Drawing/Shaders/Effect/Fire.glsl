// The fire of shots: white within, then paler and full tones of its colour up to a soft darker rim. At first they are white-hot nearly up to it. In
// the end they tear open from within.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float age;              // from 0 to 1
varying float own;              // tells neighbours apart

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    age = vertexUv2.x;
    own = vertexUv2.y;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// What it covers at most. Figures keep a trace of their mark below it, or it would cut a hole into them that gets a contour.
const float MOST = .88;

void main() {
    vec2 at = uv * 2. - 1.;
    float torn = texture(_MainTex, at * vec2(.46, .3) + vec2(own * 7., own * 3. - age * .55)).b - .5;
    vec4 shape = texture(_MainTex, uv + vec2(torn, -abs(torn)) * .03);
    float open = smoothstep(.72, 1., age), edge = smoothstep(.86, 1., max(abs(at.x), abs(at.y)));
    float depth = mix(shape.r, shape.g, open) - .5 + torn * (.08 + .6 * open) * (1. - edge) - .2 * smoothstep(.7, 1., age) - .4 * edge;
    float cover = clamp(depth / max(fwidth(depth) * 3., .07) + .5, 0., 1.) * tint.a;
    float heat = depth + .05 * (1. - age) + torn * .08, core = mix(.08, .32 + .2 * age, smoothstep(.55, .95, age));
    vec3 fire = tint.rgb * mix(.78, 1., smoothstep(.03, .1, depth));

    // Red pales to orange, as pink wouldn't look hot.
    vec3 pale = mix(tint.rgb, vec3(1., .95, .1 + .9 * tint.b), .5);
    fire = mix(mix(fire, pale, smoothstep(.05, .2, heat)), vec3(1., .98, .9), smoothstep(core, core + .16, heat));
    color = vec4(fire * cover, cover * MOST);
}
#endif
