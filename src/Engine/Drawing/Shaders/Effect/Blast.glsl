// A fireball of billows with light and shade: white-hot, then yellow and orange with red creases, then smoke that still glows from within and thins
// out. The texture holds its moments side by side, and two of them are blended. Tinted fire is magic: its own colour takes the place of yellow and
// red, and it soon reveals what is behind it. Fire with a dark grey tint is that of oil: deep red under black smoke.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec2 next;
varying vec4 tint;
varying float age;              // from 0 to 1
varying float passed;           // from one moment to the next
varying float magic;
varying float soot;

const float MOMENTS = 12.;

#ifdef VERTEX
void main() {
    tint = vertexColor;
    age = vertexUv2.x;
    magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    soot = (1. - magic) * (1. - max(tint.r, max(tint.g, tint.b)));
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
    vec3 fire = mix(vec3(.62, .16, .06), tint.rgb * .35, magic);
    fire = mix(fire, mix(vec3(.88, .27, .05), tint.rgb * .62, magic), smoothstep(.12, .20, heat));
    fire = mix(fire, mix(vec3(1., .50, .08), tint.rgb, magic), smoothstep(.30, .38, heat));
    fire = mix(fire, mix(vec3(1., .78, .22), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.58, .66, heat));
    return mix(fire, vec3(1., .97, mix(.80, 1., magic)), smoothstep(.88, .95, heat));
}

vec3 smoke(float light) {
    vec3 smoke = mix(mix(vec3(.52, .38, .34), vec3(.66, .54, .49), smoothstep(.36, .50, light)), vec3(.80, .70, .64), smoothstep(.66, .80, light));
    smoke = mix(smoke, vec3(.86, .82, .78), .5 * smoothstep(.6, 1., age));
    smoke *= 1. - soot;
    return mix(smoke, mix(tint.rgb, vec3(1), .3) * (smoke.g + .3), magic);
}

void main() {
    vec3 shape = mix(texture(_MainTex, uv).rgb, texture(_MainTex, next).rgb, passed);
    float thin = smoothstep(.3, .8, age);
    float depth = shape.r - .5 - .05 * thin, light = shape.g, heat = shape.b * 2. - .5 - .5 * soot * smoothstep(0., .2, age);
    float pixel = fwidth(depth), line = clamp(pixel * 2.5, .01, .04);
    float cover = clamp(depth / max(pixel * 1.5, .015 + .25 * thin) + .5, 0., 1.) * (1. - .65 * thin) * tint.a;
    vec3 body = mix(smoke(light), burn(heat + (light - .62) * .9), smoothstep(-.04, .1, heat + (.5 - light) * .7));
    vec3 rim = mix(vec3(.48, .23, .16), mix(vec3(.74, .20, .05), tint.rgb * .4, magic), smoothstep(0., .4, heat));
    float outer = (1. - smoothstep(line * .7, line * 1.3, depth)) * (1. - smoothstep(.9, 1.1, heat)) * (1. - smoothstep(.4, .65, age));
    body = mix(body, rim, .5 * outer);
    color = vec4(body * cover, cover);
}
#endif
