// A burst of fire of one piece: white within, then yellow, orange and a thin red rim, with tongues that lick upwards. In the end it tears open
// from within. The tongues that come loose are gone at once, as they look like drops. Tinted fire is magic: its own colour takes the place of yellow
// and red, and its white core is small. The small fires of shots and hits, which are in the upper row of the texture, only have their rim in the
// colour of whoever struck.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float age;              // from 0 to 1
varying float own;              // tells neighbours apart
varying float size;             // in metres; large ones are torn more finely

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    age = vertexUv2.x;
    own = fract(vertexUv2.y);
    size = floor(vertexUv2.y);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

const vec2 FORMS = vec2(4, 2);

float tinted() {
    return smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
}

// The small fires of shots and hits, whose tones are wider. For an instant they are white-hot up to their rim.
vec4 burnSmall(vec2 at, vec4 shape, float torn) {
    float open = smoothstep(.5, .95, age), edge = smoothstep(.86, 1., max(abs(at.x), abs(at.y)));
    float depth = mix(shape.r, shape.g, open) - .5 + torn * (.24 + .45 * open) * (1. - edge) - .2 * smoothstep(.7, 1., age) - .4 * edge;
    float cover = clamp(depth / max(fwidth(depth) * 2., .02) + .5, 0., 1.) * tint.a;
    float heat = depth + .05 * (1. - age) + torn * .15, core = mix(.08, .32 + .2 * age, smoothstep(.2, .3, age));
    vec3 fire = mix(mix(vec3(.86, .29, .08), tint.rgb * .8, tinted()), vec3(.98, .42, .07), smoothstep(.04, .065, depth));
    fire = mix(mix(fire, vec3(1., .74, .18), smoothstep(.15, .18, heat)), vec3(1., .97, .78), smoothstep(core, core + .03, heat));
    return vec4(fire * cover, cover);
}

void main() {
    vec2 at = fract(uv * FORMS) * 2. - 1.;
    float fine = max(size / 6., 1.), great = clamp((size - 5.) / 8., 0., 1.);
    float torn = texture(_MainTex, (at * vec2(.46, .3) * fine + vec2(own * 7., own * 3. - age * .55 * fine)) / FORMS).b - .5;
    vec4 shape = texture(_MainTex, uv + vec2(torn, -abs(torn)) * .06 / FORMS);
    if (uv.y > .5) {
        color = burnSmall(at, shape, torn);
        return;
    }

    float open = smoothstep(.34, .78, age), edge = smoothstep(.8, 1., max(abs(at.x), abs(at.y)));
    float fray = .14 + .1 * great + .16 * open + (1.7 - .4 * great) * open * (1. - open);
    float far = great * smoothstep(.4, .8, length(at));       // pieces that come loose from a great blast look like drops
    fray *= (1. - .7 * far) * (1. - edge);                    // what frays out as far as the edge of the texture would be cut straight
    float depth = mix(shape.r, shape.g, open) - .5 + torn * fray - .3 * far * open - .42 * smoothstep(.46, .95, age) - .4 * edge;
    float cover = clamp(depth / max(fwidth(depth) * 2., .01 + .07 * open) + .5, 0., 1.) * tint.a;

    float cooling = .05 * smoothstep(.25, .5, age) - .08 * smoothstep(.45, .7, age) - .16 * (1. - smoothstep(0., .3, age));
    float heat = depth * (1. + .5 * open) - cooling + torn * .12 * great + .03;
    float magic = tinted();
    vec3 fire = mix(mix(vec3(.86, .29, .08), vec3(.94, .37, .08), open), tint.rgb * .62, magic);
    fire = mix(fire, mix(vec3(.98, .42, .07), tint.rgb, magic), smoothstep(.02, .06, heat));
    float core = .21 + .2 * magic;
    fire = mix(fire, mix(vec3(1., .74, .18), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.09, .12, heat - .11 * magic));
    fire = mix(fire, vec3(1., .97, mix(.78, 1., magic)), smoothstep(core, core + .05, heat));
    float halo = clamp(1. - length(at), 0., 1.) * (1. - age) * tint.a;
    color = vec4(fire * cover + mix(vec3(1., .42, .10), tint.rgb, magic) * (halo * .5 * (1. - cover)), cover);
}
#endif
