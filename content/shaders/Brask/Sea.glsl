// A flat sheet of water, driven by a texture of the distance to the shore. Its variants leave out what a part of the sea doesn't have.
#pragma blend alpha
#include "Brask/Light.glsl"
#include "Brask/Map/Weather.glsl"
uniform sampler2D _ShoreTex;    // rg: distance to the shore, fine and far; b: openness to the waves; a: above .5 in ponds, elsewhere flakes of foam
uniform sampler2D _NoiseTex;    // rg slope, b height, a veins
uniform vec4 _ShoreArea;        // west, south, 1 / width, 1 / depth of the shore texture
uniform vec4 _SeaShallow = vec4(.16, .60, .56, 1);
uniform vec4 _SeaMiddle = vec4(.035, .28, .36, 1);
uniform vec4 _SeaDeep = vec4(.012, .10, .19, 1);
uniform float _Glints = 1;      // strength of the painted reflections
#ifdef AT_SHORE
// Only the map has miniature land, and its sea is a single sheet.
#define _SeaScale 1.
#define _MapOverview 0.
#define _ShoreScale 1.
#else
uniform float _SeaScale = 1;    // above 1 where the land is a miniature
uniform float _MapOverview = 0; // as in "Map/Areas.glsl"
uniform float _ShoreScale = 1;  // by which the distances in the shore texture are larger than in the world
#endif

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

// One wave that runs up the shore, and breaks into flakes while it runs back. Behind its thin front, the water is only paler.
float surf(float distance, float phase, float lace) {
    float rest = 1. - min(phase * 2.2, 1.), back = max(phase * 2.2 - 1., 0.);
    float behind = distance - (.10 + rest * rest * 1.7 + back * back * .45);
    float front = smoothstep(-.06, .04, behind) * smoothstep(.24, .06, behind);
    float wash = smoothstep(-.04, .08, behind) * smoothstep(1.6 - .7 * rest, 0., behind);
    float flakes = smoothstep(.85 + .45 * back, 1.28 + .45 * back, wash + lace * .72);
    return smoothstep(0., .2, phase) * smoothstep(1., .8, phase) * max(front * (.9 - .9 * back), .20 * wash + .58 * flakes);
}

// Still water: the sea's colours on a smaller scale, with light that dances all over it, and a crisp edge with a thin wet rim
// instead of surf.
vec4 pond(float distance, float wave, float veins, float shade) {
    float near = distance - .08 + (wave - .5) * .1 - .55 * smoothstep(.35, .7, texture(_NoiseTex, world.xz * .045).b);
    vec3 c = mix(_SeaShallow.rgb * 1.1, mix(_SeaShallow.rgb, _SeaMiddle.rgb, .7), smoothstep(.2, .7, near));
    c = mix(c, mix(_SeaMiddle.rgb, _SeaDeep.rgb, .3), smoothstep(.8, 2.2, near)) * (.8 + .4 * wave);
    c += _SeaShallow.rgb * smoothstep(.40, 1., veins) * .4;
    float water = smoothstep(-.03, .03, near), wet = smoothstep(-.20, -.14, near);
    c = mix(vec3(.09, .07, .05), c + _SeaShallow.rgb * .35 * smoothstep(.14, .06, near), water);
    return vec4(c * (.5 + .5 * shade), mix(.42 * wet, .78 + .22 * smoothstep(.1, .9, near), water));
}

void main() {
    vec2 p = world.xz;
#ifdef FAR_OUT
    // The greatest distance that the texture can hold
    const float distance = 12.;
#else
    vec4 shore = texture(_ShoreTex, (p - _ShoreArea.xy) * _ShoreArea.zw);
    float distance = (shore.r < .99 ? shore.r * 4. - 1. : shore.g * 16. - 4.) * _SeaScale / _ShoreScale;
#endif
    float time = _Time.x;
    p *= vec2(1., -1.) * (1. + (_SeaScale - 1.) * .45);
    // Broad swell, and long calm ripples on it.
    vec4 swell = texture(_NoiseTex, p * .060 + vec2(time * .010, time * .006));
    vec2 along = vec2(p.x * .82 + p.y * .57, p.y * .82 - p.x * .57) * vec2(.07, .20);
    vec4 ripple = texture(_NoiseTex, along + swell.rg * .08 + vec2(time * .006, time * .003));
    vec2 slope = swell.rg + ripple.rg - 1.;
    float wave = (swell.b + ripple.b) * .5, wobble = (swell.b - .5) * 1.6;
#ifdef FAR_OUT
    // Only flyers would have a shadow there.
    const float shade = 1.;
#else
    // Waves bend the edges of shadows, and little of them is seen on water: dark ones would look like something below it.
    vec3 shaded = shadowPlace + vec3(slope * .006, 0);
    float shade = mix(.72, 1., texture(_SunMovingMap, shaded) * texture(_SunStaticMap, shaded));
#endif
#ifndef AT_SHORE
    // On the map's narrow surf, shadows of what stands ashore would be no more than smudges.
    if (_SeaScale > 1.)
        shade = mix(1., shade, smoothstep(2.4, 4.2, distance)) * cloudShade(world.xz);
    if (shore.a > .5) {
        color = pond(distance, wave, LOD >= 200 ? texture(_NoiseTex, p * .14 + slope * .28 + time * .006).a : 0., shade);
        color.rgb = mix(tone(color.rgb), _FogColor.rgb, fogAt(1. / gl_FragCoord.w));
        return;
    }
#endif

    // Each band ends softly, but within a short way, like paint.
    float depth = distance + wobble * 2.2;
#ifdef IN_THE_OPEN
    vec3 c = _SeaMiddle.rgb;
#else
    vec3 c = mix(_SeaShallow.rgb * 1.25, _SeaShallow.rgb, smoothstep(.3, 1.5, depth));
    c = mix(c, _SeaMiddle.rgb, smoothstep(1.2, 4.0, depth));
#endif
    c = mix(c, _SeaDeep.rgb, smoothstep(3.4, 10., depth));
    // Rollers: long, bent and lit from one side.
    float roller = 1. - abs(fract(p.x * .029 + p.y * .073 + swell.r * .8 - time * .07) * 4. - 2.);

    // Far out, waves in a few flat tones close to each other, as all models have. Only the far slope of the highest is light, so that each has
    // a thin crest: whole patches of light would look like smears. Between groups of crests, the sea is calm, or they would look like a pattern.
    float open = smoothstep(4., 11., distance), facets = LOD >= 200 && _SeaScale <= 1. ? open : 0., plain = 1. - facets;
    if (facets > 0.) {
        vec4 broad = texture(_NoiseTex, along * .45 + time * vec2(.0018, .0052));
        float height = ripple.b * .15 + swell.b * .10 + broad.b * .75 + roller * .05;
        vec3 steps = smoothstep(vec3(.440, .520, .590), vec3(.452, .532, .602), vec3(height));
        float crest = steps.z * smoothstep(.66, .63, height) * smoothstep(.50, .53, broad.g) * smoothstep(.46, .58, swell.g);
        vec3 waves = mix(_SeaDeep.rgb, _SeaMiddle.rgb, .22 + dot(steps, vec3(.18, .18, .16))) + _SeaShallow.rgb * (.30 * crest);
        c = mix(c, waves, facets);
    }

    c *= 1. + open * plain * (.22 * roller + .16 * max(roller, 0.));

    // Who looks at the whole map sees calm water.
    float rough = _SeaScale > 1. ? .85 - .45 * _MapOverview : 1., soft = rough * plain;
    c *= 1. + soft * (.32 * wave + slope.x * .22 - .16);
    c *= 1. + soft * (.36 * min(_SeaScale, 1.25) * smoothstep(.42, .72, ripple.b) - .09);

#ifndef IN_THE_OPEN
    // a net of light in the shallows
    float shallow = 1. - smoothstep(1.5, 8., distance);
    if (LOD >= 200 && shallow > 0. && rough > .5) {
        float veins = texture(_NoiseTex, p * .10 + slope * .28 + time * .006).a;
        c += _SeaShallow.rgb * smoothstep(.40, 1., veins) * smoothstep(.30, .6, swell.b) * .34 * shallow;
    }
#endif

    c *= .50 + .50 * shade;

    // glints: a real reflection never reaches this camera, so it is faked
    float glint = smoothstep(.64, .76, ripple.b) * smoothstep(.54, .68, swell.b) * smoothstep(2., 5., distance) * smoothstep(.2, 1., roller);
    c += (_SeaShallow.rgb * .4 + .08) * (glint * (.3 + .7 * shade) * _Glints * soft);

    // Around the map's islands, it is darker and darker towards the unknown.
    if (_SeaScale > 1.)
        c *= mix(vec3(1), vec3(.40, .50, .68), smoothstep(14., 30., length(world.xz * vec2(1., 1.35))));

#ifdef PAST_SURF
    const float alpha = 1.;
#else
    // Foam: a thin broken edge, and waves that reach each part of the shore at another time.
    float foam = 0.;
    if (distance < 3.) {
        float lace = LOD >= 200 && rough > .5 ? smoothstep(.36, .72, texture(_NoiseTex, p * .17 + slope * .12).b) : shore.a * shore.a * 6., patches = smoothstep(.36, .62, swell.b);
        float turn = time * .13 + .22 * sin(p.x * .43 + p.y * .17) + .22 * sin(p.y * .51 - p.x * .13), near = distance + wobble * .3;
        foam = shore.b * max(surf(near, fract(turn), lace) * (.35 + .65 * patches), surf(near, fract(turn + .5), lace) * (1. - .8 * patches));
        foam = max(foam, (.35 + .5 * patches) * smoothstep(.08 + .22 * patches, .02, abs(near - .08)));
        c = mix(c, vec3(1.5, 1.6, 1.55) * (.45 + .55 * shade), foam * .92);
    }

    float alpha = clamp(smoothstep(-.10, .25, distance + wobble * .25) * .62 + .38 * smoothstep(.2, 2.6, distance) + foam, 0., 1.);
#endif

#ifndef FAR_OUT
    for (int i = 0; i < flashCount; i++) {
        vec3 way = _FlashPlaces[i].xyz - world;
        float near = 1. / (1. + dot(way, way) * _FlashPlaces[i].w);
        // Far from a fire, its light would only be stains.
        c += _FlashColors[i].rgb * ((.05 + .30 * smoothstep(.45, .7, wave + slope.x * .4)) * near * near);
    }
#endif

    color = vec4(mix(tone(c), _FogColor.rgb, fogAt(1. / gl_FragCoord.w)), alpha);
}
#endif
