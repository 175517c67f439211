// Bakes the lighting of the painted ground for "Brask/Standard/Ground", and replaces that shader while doing so.
#include "Brask/Light.glsl"
uniform sampler2D _GroundPaint;   // a: fraction of the sky that is visible
uniform vec4 _GroundArea = vec4(0, 0, 1, 1);   // its corner and size
uniform float _Paved = 0;   // how far the vertex colours cover the paint
uniform float _Worn = 0;    // whether the vertices tell how worn the paint is: red is how near the middle of a forecourt is, green how much grass is left, blue how much paving, alpha what is unburnt
uniform float _Slabs = 0;
uniform vec4 _YardStone = vec4(.60, .58, .53, 1);
uniform vec4 _YardEarth = vec4(.56, .46, .33, 1);

varying vec2 uv;
varying vec2 ground;
varying float fadeAtRim;
varying vec3 slab;
varying float burnt;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = (world.xz - _GroundArea.xy) / _GroundArea.zw;
    ground = world.xz;
    fadeAtRim = smoothstep(0., 3., vertexUv.x);
    slab = vertexColor.rgb;
    burnt = _Worn * (1. - vertexColor.a);
    ambient = groundAmbient(normal);
    sunlit = sunLight(normal, 1.);
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

#include "Brask/Noise.glsl"

// The headquarters stand on a round court of pale slabs, within a ring of darker ones.
vec3 forecourt(vec3 below) {
    float toRim = slab.r - .33 + (blot(ground * 2.3) - .5) * .012;
    vec2 laid = ground * .62 + vec2(floor(ground.y * .62) * .5, 0), joint = (.5 - abs(fract(laid) - .5)) / .62;
    float gap = smoothstep(.07, .03, min(joint.x, joint.y)), band = smoothstep(.062, .055, toRim);
    vec3 stone = _YardStone.rgb * (1.16 + .06 * spot(laid) + .12 * (blot(ground * .7) - .5)) * (1. - .12 * gap * (1. - band)) * (1. - .24 * band);
    return mix(below * (1. - .16 * smoothstep(-.04, -.005, toRim)), stone, smoothstep(-.004, .004, toRim) * _Slabs);
}

// Earth and paving around buildings. Both fray where they end, and slabs sink into the earth there.
vec3 wear(vec3 below) {
    float fray = blot(ground * 1.7) * .75 + blot(ground * 6.) * .25 - .5, depth = slab.b + fray * .3;
    float paved = smoothstep(.46, .50, depth) * _Slabs, worn = smoothstep(.5, .1, slab.g + fray * .5) * fadeAtRim;
    vec2 laid = ground * vec2(.8, 1.1) + vec2(floor(ground.y * 1.1) * .5, 0), joint = (.5 - abs(fract(laid) - .5)) / vec2(.8, 1.1);
    float stone = .97 + .05 * spot(laid), gap = smoothstep(.07, .03, min(joint.x, joint.y)) * smoothstep(.5, .9, depth);
    vec3 yard = mix(_YardEarth.rgb, _YardStone.rgb * stone, smoothstep(.47, .56, depth)) * (1. - .12 * gap);
    return forecourt(mix(mix(below, _YardEarth.rgb, worn * .12), mix(yard, below, .7), paved));
}

// Where a building has burnt down, its yard is gone, and the island's own ground comes back around the scorched plot that is painted there. The round
// court of a headquarters stays: its slabs blacken, but not at the rim, where the soot would end in a hard line.
const vec3 soot = vec3(.46, .42, .40);

vec3 burn(vec3 yard, vec3 own) {
    float fray = blot(ground * .9 + 5.) * .55 + blot(ground * 2.3) * .3 + blot(ground * 5.) * .15 - .5;
    float court = step(.33, slab.r) * _Slabs;
    yard *= mix(vec3(1), soot, court * smoothstep(.36, .56, slab.r) * smoothstep(.1, .4, burnt + fray * .7));
    return mix(yard, own, (1. - court) * smoothstep(.10, .16, burnt + fray * .2));
}

void main() {
    if (_Worn > 0. && slab.g > .9 && slab.b * _Slabs < .1 && burnt <= 0.)
        discard;
    vec4 paint = texture(_GroundPaint, uv);
    vec3 own = paint.rgb;
    paint.rgb = _Worn > 0. ? wear(own) : mix(own, slab, _Paved);
    if (burnt > 0.) {
        paint.rgb = burn(paint.rgb, own);
        // Nothing stands there any more.
        paint.a = mix(paint.a, 1., burnt);
    }
    const float k = .00040;
    float sum = texture(_SunStaticMap, shadowPlace + vec3(-k, -k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(k * .4, -k, 0))
              + texture(_SunStaticMap, shadowPlace + vec3(k, k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(-k * .4, k, 0));
    vec3 sun = sunlit * sum * .25 * (.4 + .6 * paint.a), rest = ambient * paint.a;
    color = vec4(tone(paint.rgb * paint.rgb * (rest + sun)), dot(sun, vec3(.33)) / max(dot(rest + sun, vec3(.33)), .001));
}
#endif
