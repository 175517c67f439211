// One body of fire: white-hot, then yellow and orange, dark red where it has cooled, and smoke that still glows from within and breaks up. The
// texture holds its moments side by side, and two of them are blended. Tinted fire is magic: its own colour takes the place of yellow and red, and it
// soon reveals what is behind it. Fire with a dark grey tint is that of oil: deep red under black smoke.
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
    vec3 fire = mix(mix(vec3(.36, .09, .06), tint.rgb * .6, magic), mix(vec3(.78, .17, .04), tint.rgb * .8, magic), smoothstep(.02, .20, heat));
    fire = mix(fire, mix(vec3(1., .46, .07), tint.rgb, magic), smoothstep(.22, .40, heat));
    fire = mix(fire, mix(vec3(1., .80, .25), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.54, .72, heat));
    return mix(fire, vec3(1., .98, mix(.82, 1., magic)), smoothstep(.86, 1., heat));
}

// It still glows where it has just cooled.
vec3 smoke(float light, float heat) {
    vec3 smoke = mix(vec3(.46, .37, .35), vec3(.86, .79, .73), smoothstep(.3, .8, light));
    smoke = mix(smoke, vec3(.62, .27, .13) * (.55 + .6 * light), smoothstep(-.5, -.1, heat)) * (1. - soot);
    return mix(smoke, mix(tint.rgb, vec3(1), .3) * (.7 + .4 * light), magic);
}

void main() {
    vec3 shape = mix(texture(_MainTex, uv).rgb, texture(_MainTex, next).rgb, passed);
    float thin = smoothstep(.3 - .2 * magic, .9 - .25 * magic, age), depth = shape.r - .5, light = shape.g;
    float heat = shape.b * 2. - .5 - .5 * soot * smoothstep(0., .2, age);

    // Its billows wear away from their shaded sides. It keeps firm edges: see-through fire would look like a smear beside flames.
    depth -= thin * (.95 - .6 * light);
    float cover = clamp(depth / max(fwidth(depth) * 1.5, .03 + .05 * thin) + .5, 0., 1.) * tint.a;
    vec3 body = mix(smoke(light, heat), burn(heat + (light - .6) * .35), smoothstep(-.15, .1, heat));
    color = vec4(body * cover, cover);
}
#endif
