// Burning gas: white-hot, then yellow and orange, dark red where it has cooled, and smoke that breaks up. The texture holds its moments side by side,
// and two of them are blended. Tinted fire is magic: its own colour takes the place of yellow and red, and it soon reveals what is behind it. Fire with a
// dark grey tint is that of oil: deep red under black smoke.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec2 next;
varying vec4 tint;
varying float passed;           // from one moment to the next
varying float magic;
varying float soot;
varying float worn;             // from 0 to 1
varying vec3 cooling;           // everywhere, at the rim, and in the shade

const float MOMENTS = 16.;

#ifdef VERTEX
void main() {
    tint = vertexColor;
    float age = vertexUv2.x;
    magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    soot = (1. - magic) * (1. - max(tint.r, max(tint.g, tint.b)));
    worn = smoothstep(.3 - .15 * magic, .95 - .2 * magic, age);
    cooling = vec3(
        .32 * smoothstep(0., .12, age) + .6 * smoothstep(.1, .65, age) + .9 * smoothstep(.36, .75, age) + .5 * soot * smoothstep(0., .2, age),
        .45 * min(age * 3., 1.), .6 + .4 * min(age * 4., 1.));
    float moment = min(age * MOMENTS, MOMENTS - 1.001);
    passed = fract(moment);
    uv = vertexUv + vec2(floor(moment) / MOMENTS, 0);
    next = vertexUv + vec2(min(floor(moment) + 1., MOMENTS - 1.) / MOMENTS, 0);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

vec3 burn(float heat) {
    vec3 fire = mix(mix(vec3(.76, .34, .20), tint.rgb * .6, magic), mix(vec3(.88, .27, .06), tint.rgb * .8, magic), smoothstep(.06, .16, heat));
    fire = mix(fire, mix(vec3(1., .46, .07), tint.rgb, magic), smoothstep(.25, .36, heat));
    fire = mix(fire, mix(vec3(1., .80, .25), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.56, .68, heat));
    return mix(fire, vec3(1., .98, mix(.82, 1., magic)), smoothstep(.88, 1., heat));
}

// In the same tones as any other smoke
vec3 smoke(float light, float glowing) {
    float tone = mix(light, .5 * smoothstep(.30, .38, light) + .5 * smoothstep(.52, .60, light), .6);
    vec3 smoke = mix(vec3(.40, .35, .37), vec3(.86, .79, .73), tone);
    smoke = mix(smoke, vec3(.66, .36, .25) * (.7 + .5 * tone), glowing) * (1. - soot);
    return mix(smoke, mix(tint.rgb, vec3(1), .3) * (.7 + .4 * light), magic);
}

void main() {
    // Where there is gas at one of the moments alone, it looks as it does then.
    vec3 before = texture(_MainTex, uv).rgb, after = texture(_MainTex, next).rgb;
    float later = after.r * passed, amount = before.r * (1. - passed) + later;
    vec3 gas = vec3(amount, mix(before.gb, after.gb, later / max(amount, .001)));
    float light = gas.g, heat = gas.b * 1.6 - cooling.x - cooling.y * max(.75 - gas.r, 0.) + cooling.z * (light - .62);

    // Fire has firm edges until it burns out, and what has just cooled still glows. One sees through smoke where there is little of it, and it gets
    // softer as it thins.
    float burning = smoothstep(-.04 - .1 * worn, .06 + .5 * worn, heat), glowing = smoothstep(-.4, 0., heat) * (1. - worn), depth = gas.r - .2 - .7 * worn;
    float cover = clamp(depth / max(fwidth(depth) * 1.5, .16 + .5 * worn) + .5, 0., 1.) * mix(min(.35 + 1.5 * depth, .88), 1., glowing) * tint.a;
    color = vec4(mix(smoke(light, glowing), burn(heat), burning) * cover, cover);
}
#endif
