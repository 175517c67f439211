// A fireball of round lobes, painted in soft tones: white-hot, then yellow, orange, red and brown, and at last smoke like any other. It cools from its rim
// inwards, and all of it together. It shines on what is around its outline. The texture holds its moments side by side, and two of them are blended.
// Tinted fire is magic: its own colour takes the place of yellow and red, and it soon reveals what is behind it. Fire with a grey tint is that of oil:
// deep red under dark smoke.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec2 next;
varying vec4 tint;
varying float passed;           // from one moment to the next
varying float magic;
varying float soot;
varying vec4 state;             // how much it has cooled, is gone and shines, and how far it has turned to smoke

const float MOMENTS = 16.;
const float EDGE = .16;         // the depth at the outline, around which it shines

#ifdef VERTEX
void main() {
    tint = vertexColor;
    float age = vertexUv2.x;
    magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    soot = (1. - magic) * (1. - max(tint.r, max(tint.g, tint.b)));
    state = vec4(.1 * smoothstep(0., .09, age) + .55 * smoothstep(.1, .36, age) + 1.5 * smoothstep(.24, .6, age) + .5 * soot * smoothstep(.05, .3, age),
        smoothstep(.38 - .1 * magic, 1. - .2 * magic, age), .5 - .5 * smoothstep(.2, .4, age), smoothstep(.28, .56, age));
    float moment = min(age * (MOMENTS - 1.), MOMENTS - 1.001);
    passed = fract(moment);
    uv = vertexUv + vec2(floor(moment) / MOMENTS, 0);
    next = uv + vec2(1. / MOMENTS, 0);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

vec3 burn(float heat) {
    vec3 fire = mix(mix(vec3(.66, .22, .08), tint.rgb * .6, magic), mix(vec3(.95, .33, .05), tint.rgb * .8, magic), smoothstep(-.16, .12, heat));
    fire = mix(fire, mix(vec3(1., .58, .09), tint.rgb, magic), smoothstep(.12, .36, heat));
    fire = mix(fire, mix(vec3(1., .82, .27), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.3, .78, heat));
    return mix(fire, vec3(1., .98, mix(.80, 1., magic)), smoothstep(.78, 1.2, heat));
}

// In the same tones as any other smoke, but brown while it is young
vec3 smoke(float light) {
    float tone = .3 * light + .35 * smoothstep(.40, .54, light) + .35 * smoothstep(.68, .82, light);
    vec3 smoke = mix(vec3(.36, .33, .37), vec3(.80, .73, .66), tone) * (1. - .7 * soot) * mix(vec3(1.15, .82, .64), vec3(1.15, 1.12, 1.08), state.w);
    return mix(smoke, mix(tint.rgb, vec3(1), .3) * (.7 + .4 * light), magic);
}

void main() {
    vec3 gas = mix(texture(_MainTex, uv).rgb, texture(_MainTex, next).rgb, passed);
    float depth = gas.r, light = gas.g, gone = state.y;
    float heat = .13 + 1.28 * gas.b + 1.9 * (light - .62) + .12 * min(depth, .9) - state.x;
    float cover = smoothstep(0., .1 + .35 * state.w + .5 * gone, depth - EDGE - .1 * gone) * (1. - smoothstep(0., .9, gone));
    float shine = smoothstep(0., EDGE, depth);
    shine *= shine * (1. - cover) * state.z;
    vec3 warm = mix(vec3(1., .55, .15), tint.rgb, magic);
    color = vec4(mix(smoke(light), burn(heat), smoothstep(-.42, -.1, heat)) * cover + warm * shine, cover + .6 * shine) * tint.a;
}
#endif
