// A fireball of round lobes, painted in soft tones: white-hot, then yellow, orange, red and brown. It cools from its rim inwards, and all of it together.
// It shines on what is around its outline. Then it breaks into small puffs of pale smoke, which thin out from the side away from the sun. Tinted fire is magic: its own colour takes the place
// of yellow and red. Fire with a grey tint is that of oil: deep red under dark smoke.
#pragma blend over
#pragma cull off
#include "Engine/Moments.glsl"
varying vec4 tint;
varying float magic;
varying float soot;
varying vec4 state;             // how much it has cooled, is still one ball, how pale its smoke is, and how much that has thinned out

const float EDGE = .16;         // the depth at the outline, around which it shines

#ifdef VERTEX
void main() {
    tint = vertexColor;
    float age = vertexUv2.x;
    magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    soot = (1. - magic) * (1. - max(tint.r, max(tint.g, tint.b)));
    state = vec4(.24 + .55 * smoothstep(.1, .36, age) + 1.5 * smoothstep(.26, .68, age) + .5 * soot * smoothstep(.05, .3, age),
        1. - smoothstep(.2, .4, age), smoothstep(.28, .44, age), smoothstep(.4, 1., age));
    showMoment(min(1.4 * age, .4 + .6 * age));      // closest while the fire breaks
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// Puffs have no deep red, in which they would look like bricks.
vec3 burn(float heat) {
    vec3 low = mix(vec3(.84, .46, .25), vec3(.66, .22, .08), state.y), red = mix(vec3(.97, .50, .15), vec3(.95, .33, .05), state.y);
    vec3 fire = mix(mix(low, tint.rgb * .6, magic), mix(red, tint.rgb * .8, magic), smoothstep(-.16, .12, heat));
    fire = mix(fire, mix(vec3(1., .58, .09), tint.rgb, magic), smoothstep(.12, .36, heat));
    fire = mix(fire, mix(vec3(1., .82, .27), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.3, .78, heat));
    return mix(fire, vec3(1., .98, mix(.80, 1., magic)), smoothstep(.78, 1.2, heat));
}

// Brown while it is young, and then in the same tones as any other smoke
vec3 smoke(float light) {
    float tone = .3 * light + .35 * smoothstep(.40, .54, light) + .35 * smoothstep(.68, .82, light);
    vec3 young = mix(mix(vec3(.60, .45, .37), vec3(.44, .28, .22), state.y), mix(vec3(.98, .77, .57), vec3(.90, .60, .40), state.y), tone);
    vec3 pale = mix(vec3(.74, .67, .62), vec3(1., .95, .88), mix(tone, .7, .5 * state.w));
    vec3 smoke = mix(young, pale, state.z) * (1. - soot * vec3(.5, .56, .62));
    return mix(smoke, mix(tint.rgb, vec3(1), .3) * (.7 + .4 * light), magic);
}

void main() {
    vec3 gas = momentAtPixel();
    float depth = gas.r, light = gas.g;
    float heat = .13 + 1.28 * gas.b + 1.9 * (light - .62) + .12 * min(depth, .9) - state.x;
    float soft = mix(clamp(1.5 * fwidth(depth), .02, .2), .3, smoothstep(0., .4, state.w));     // crisp at any size, as long as it is fire
    float cover = smoothstep(0., soft, depth - EDGE) * (1. - state.w);
    float shine = smoothstep(0., EDGE, depth);
    shine *= .5 * shine * (1. - cover) * state.y;
    vec3 warm = mix(vec3(1., .55, .15), tint.rgb, magic);
    color = vec4(mix(smoke(light), burn(heat), smoothstep(-.42, -.1, heat)) * cover + warm * shine, cover + .6 * shine) * tint.a;
}
#endif
