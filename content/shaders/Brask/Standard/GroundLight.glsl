// Bakes the lighting of the painted ground for "Brask/Standard/Ground", and replaces that shader while doing so.
#include "Brask/Light.glsl"
uniform sampler2D _GroundPaint;   // a: fraction of the sky that is visible
uniform vec4 _GroundArea = vec4(0, 0, 1, 1);   // its corner and size
uniform float _Paved = 0;   // how far the vertex colours cover the paint
uniform float _Worn = 0;    // whether the vertices tell how worn the paint is: green is how much grass is left, blue how much paving
uniform float _Slabs = 0;
uniform vec4 _Cover = vec4(.60, .58, .53, 1);
uniform vec4 _Earth = vec4(.56, .46, .33, .2);

varying vec2 uv;
varying vec2 ground;
varying float fadeAtRim;
varying vec3 slab;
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
    ambient = groundAmbient(normal);
    sunlit = sunLight(normal, 1.);
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

#include "Brask/Noise.glsl"

// Earth and paving around buildings. Both fray where they end.
vec3 wear(vec3 below) {
    float fray = blot(ground * 2.6) * .6 + blot(ground * 7.) * .4 - .5;
    float paved = smoothstep(.44, .54, slab.b + fray * .6) * _Slabs, worn = smoothstep(.5, .1, slab.g + fray * .5) * fadeAtRim;
    vec2 laid = ground * 1.25 + vec2(floor(ground.y * 1.25) * .5, 0), joint = abs(fract(laid) - .5);
    float stone = (.90 + .14 * spot(laid)) * (1. - .38 * smoothstep(.45, .48, max(joint.x, joint.y)));
    return mix(mix(below, _Earth.rgb, worn * _Earth.a), _Cover.rgb * stone, paved);
}

void main() {
    if (_Worn > 0. && slab.g > .9 && slab.b * _Slabs < .1)
        discard;
    vec4 paint = texture(_GroundPaint, uv);
    paint.rgb = _Worn > 0. ? wear(paint.rgb) : mix(paint.rgb, slab, _Paved);
    const float k = .00040;
    float sum = texture(_SunStaticMap, shadowPlace + vec3(-k, -k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(k * .4, -k, 0))
              + texture(_SunStaticMap, shadowPlace + vec3(k, k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(-k * .4, k, 0));
    vec3 sun = sunlit * sum * .25 * (.4 + .6 * paint.a), rest = ambient * paint.a;
    color = vec4(tone(paint.rgb * paint.rgb * (rest + sun)), dot(sun, vec3(.33)) / max(dot(rest + sun, vec3(.33)), .001));
}
#endif
