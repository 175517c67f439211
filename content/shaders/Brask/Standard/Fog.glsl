// Fog on the ground: one joined bank of round billows that roll slowly, high towards its clear outer edge, and low and thin in the middle, where
// one sees who is in it. Drawn on a flat disc with a radius of half a metre.
#pragma blend alpha
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);
uniform float _Height = 2.1;    // of the highest billows, in metres
uniform float _Billow = 2.1;    // the distance between two, in metres
uniform float _Middle = .62;     // how much the middle covers

varying vec3 seen;
varying float cover;

#ifdef VERTEX
// From 0 between billows to 1 on top of the highest.
float billow(vec2 at) {
    float top = 0.;
    for (int x = -1; x < 2; x++) {
        for (int y = -1; y < 2; y++) {
            vec2 square = floor(at) + vec2(x, y);
            vec2 chance = fract(sin(vec2(dot(square, vec2(12.7, 31.1)), dot(square, vec2(26.9, 18.3)))) * 4375.85);
            vec2 apart = at - square - .5 - .2 * sin(_Time.x * (.35 + .3 * chance) + chance * 6.28);
            top = max(top, (1. - dot(apart, apart) * 2.2) * (.6 + .4 * chance.x));
        }
    }
    return sqrt(max(top, 0.));
}

void main() {
    float out01 = length(vertexPosition.xz) * 2.;
    vec3 world = place();
    vec2 at = world.xz / _Billow + _Time.x * vec2(.05, .02);
    const float STEP = .12;
    float here = billow(at), east = billow(at + vec2(STEP, 0)), north = billow(at + vec2(0, STEP));
    float bank = smoothstep(.3, .72, out01), rim = sqrt(max(1. - pow(out01, 5.), 0.)), high = _Height * mix(.3, 1., bank) * rim;
    vec3 outward = placeDirection(vec3(vertexPosition.x, .001, vertexPosition.z));
    world += outward * (here * .7 * bank * _Billow * .5) + vec3(0, high * (.2 + .8 * here), 0);

    // Lit like a solid, and darker between the billows and towards the ground.
    float slope = high * .8 / (STEP * _Billow);
    vec3 normal = normalize(vec3((here - east) * slope, 1, (here - north) * slope) + outward * (pow(out01, 6.) * .5));
    float sun = max(dot(normal, _PrimaryLightDir.xyz), 0.), open = smoothstep(.1, .85, here) * smoothstep(1., .8, out01);
    vec3 color = mix(vec3(.57, .65, .78), vec3(.96), open) * each(0).rgb;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(color * color * (ambientLight(world, normal, 1.) * .7 + sunColor() * sun * mix(.25, .65, open))), _FogColor.rgb, fogAt(gl_Position.w));
    cover = each(0).a * smoothstep(1., .95, out01) * mix(_Middle * (.5 + .5 * here), .97, bank);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, cover);
}
#endif
