// Bakes the lighting of the painted ground for "Brask/Standard/Ground", and replaces that shader while doing so.
#include "Brask/Light.glsl"
uniform sampler2D _GroundPaint;   // a: fraction of the sky that is visible
uniform vec4 _GroundArea = vec4(0, 0, 1, 1);   // its corner and size
uniform float _Paved = 0;   // how far the vertex colours cover the paint

varying vec2 uv;
varying vec3 slab;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = (world.xz - _GroundArea.xy) / _GroundArea.zw;
    slab = vertexColor.rgb;
    ambient = mix(_ShadowColor.rgb * _PrimaryBounce, _SecondaryLightColor.rgb * _SecondaryIntensity, normal.y * .5 + .5);
    ambient += _SecondaryLightColor.rgb * _SecondaryBounce * max(dot(normal, _SecondaryLightDir.xyz), 0.);
    ambient *= 1.04;
    sunlit = sunLight(normal, 1.);
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 paint = texture(_GroundPaint, uv);
    paint.rgb = mix(paint.rgb, slab, _Paved);
    const float k = .00040;
    float sum = texture(_SunStaticMap, shadowPlace + vec3(-k, -k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(k * .4, -k, 0))
              + texture(_SunStaticMap, shadowPlace + vec3(k, k * .4, 0)) + texture(_SunStaticMap, shadowPlace + vec3(-k * .4, k, 0));
    vec3 sun = sunlit * sum * .25 * (.4 + .6 * paint.a), rest = ambient * paint.a;
    color = vec4(tone(paint.rgb * paint.rgb * (rest + sun)), dot(sun, vec3(.33)) / max(dot(rest + sun, vec3(.33)), .001));
}
#endif
