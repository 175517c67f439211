// A flat sheet of water, driven by a texture of the distance to the shore.
#pragma blend alpha
#include "Brask/Light.glsl"
uniform sampler2D _ShoreTex;    // r: distance to the shore, above 1.5 for a pond
uniform sampler2D _NoiseTex;    // rg slope, b height, a veins
uniform vec4 _ShoreArea;        // west, south, 1 / width, 1 / depth of the shore texture
uniform vec4 _SeaShallow = vec4(.16, .60, .56, 1);
uniform vec4 _SeaMiddle = vec4(.035, .28, .36, 1);
uniform vec4 _SeaDeep = vec4(.012, .10, .19, 1);
uniform float _Glints = 1;      // strength of the painted reflections
uniform float _SeaScale = 1;    // above 1 where the land is a miniature

varying vec3 world;
varying vec3 shadowPlace;

#ifdef VERTEX
void main() {
    world = place();
    shadowPlace = (_SunMatrix * vec4(world, 1)).xyz;
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// A line that runs to the shore and fades away.
float runningLine(float distance, float phase, float brokenness) {
    float off = distance - (2.6 - phase * 2.2);
    return smoothstep(.20, .05, abs(off)) * smoothstep(0., .3, phase) * (1. - phase * .4) * smoothstep(.26, .42, brokenness);
}

// Still water: the sea's colours and foam on a smaller scale, with light that dances all over it.
vec4 pond(float distance, float wave, float veins, float shade) {
    float near = distance + (wave - .5) * .5, phase = fract(_Time.x * .07);
    vec3 c = mix(_SeaShallow.rgb * 1.1, mix(_SeaShallow.rgb, _SeaMiddle.rgb, .7), smoothstep(.2, .7, near));
    c = mix(c, mix(_SeaMiddle.rgb, _SeaDeep.rgb, .3), smoothstep(.8, 2.2, near)) * (.8 + .4 * wave);
    c += _SeaShallow.rgb * smoothstep(.40, 1., veins) * .4;
    float foam = max(smoothstep(.20, .10, abs(near - .10)), .5 * runningLine(near * 2., phase, wave - .12));
    c = mix(c * (.5 + .5 * shade), vec3(1.5, 1.6, 1.55) * (.45 + .55 * shade), foam * .85);
    return vec4(c, smoothstep(-.10, .05, near) * (.75 + .25 * smoothstep(.1, .9, near)));
}

void main() {
    vec2 p = world.xz;
    float shore = texture(_ShoreTex, (p - _ShoreArea.xy) * _ShoreArea.zw).r, time = _Time.x;
    bool still = shore > 1.5;
    float distance = (shore - (still ? 2.25 : .25)) * 16. * _SeaScale;
    p *= vec2(1., -1.) * (1. + (_SeaScale - 1.) * .45);
    // Broad swell, and long calm ripples on it.
    vec4 swell = texture(_NoiseTex, p * .060 + vec2(time * .010, time * .006));
    vec2 along = vec2(p.x * .82 + p.y * .57, p.y * .82 - p.x * .57) * vec2(.07, .20);
    vec4 ripple = texture(_NoiseTex, along + swell.rg * .08 + vec2(time * .006, time * .003));
    vec2 slope = swell.rg + ripple.rg - 1.;
    float wave = (swell.b + ripple.b) * .5, wobble = (swell.b - .5) * 1.6;
    float shade = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace);
    if (still) {
        color = pond(distance, wave, LOD >= 200 ? texture(_NoiseTex, p * .14 + slope * .28 + time * .006).a : 0., shade);
        color.rgb = mix(tone(color.rgb), _FogColor.rgb, fogAt(1. / gl_FragCoord.w));
        return;
    }

    // Each band ends softly, but within a short way, like paint.
    float depth = distance + wobble * 2.2;
    vec3 c = mix(_SeaShallow.rgb * 1.25, _SeaShallow.rgb, smoothstep(.3, 1.5, depth));
    c = mix(c, _SeaMiddle.rgb, smoothstep(1.2, 4.0, depth));
    c = mix(c, _SeaDeep.rgb, smoothstep(3.4, 10., depth));
    c *= .84 + .32 * wave + slope.x * .22;
    c *= .91 + .36 * min(_SeaScale, 1.25) * smoothstep(.42, .72, ripple.b);

    // a net of light in the shallows
    float shallow = 1. - smoothstep(1.5, 8., distance);
    if (LOD >= 200 && shallow > 0.) {
        float veins = texture(_NoiseTex, p * .10 + slope * .28 + time * .006).a;
        c += _SeaShallow.rgb * smoothstep(.40, 1., veins) * smoothstep(.30, .6, swell.b) * .34 * shallow;
    }

    c *= .50 + .50 * shade;

    // glints: a real reflection never reaches this camera, so it is faked
    float glint = smoothstep(.64, .76, ripple.b) * smoothstep(.54, .68, swell.b) * smoothstep(2., 5., distance);
    c += (_SeaShallow.rgb * .4 + .08) * (glint * (.3 + .7 * shade) * _Glints);

    // foam: one still line and two that run in
    float foam = 0.;
    if (distance < 4.) {
        float still = smoothstep(.46, .24, abs(distance + wobble * .5 - .12)), near = distance + wobble * .9;
        foam = max(still, .8 * max(runningLine(near, fract(time * .09), wave), runningLine(near, fract(time * .09 + .5), swell.b)));
        c = mix(c, vec3(1.5, 1.6, 1.55) * (.45 + .55 * shade), foam * .92);
    }

    int count = int(_FlashCount);
    for (int i = 0; i < count; i++) {
        vec3 way = _FlashPlaces[i].xyz - world;
        c += _FlashColors[i].rgb * (.05 + .30 * smoothstep(.45, .7, wave + slope.x * .4)) / (1. + dot(way, way) * _FlashPlaces[i].w);
    }

    float alpha = smoothstep(-.10, .25, distance + wobble * .25) * .62 + .38 * smoothstep(.2, 2.6, distance) + foam;
    color = vec4(mix(tone(c), _FogColor.rgb, fogAt(1. / gl_FragCoord.w)), clamp(alpha, 0., 1.));
}
#endif
