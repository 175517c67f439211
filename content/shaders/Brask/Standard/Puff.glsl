// Fire and clods: solid faceted balls around the origin, which vanish by shrinking.
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);

varying vec3 seen;

uniform vec4 _CameraPosition;

#ifdef VERTEX
void main() {
    vec3 world = place(), outward = placeDirection(vertexPosition + vec3(0, .001, 0)), facet = placeDirection(vertexNormal);
    vec3 normal = normalize(facet * 2. + outward);
    vec3 color = vertexColor.rgb * each(0).rgb;
    float glow = vertexUv.x, sun = max(dot(normal, _PrimaryLightDir.xyz) * .6 + .4, 0.);
    float toCamera = dot(outward, normalize(_CameraPosition.xyz - world));
    // Fire is hottest in the middle and below, and cools to dark red at its outline.
    vec3 heat = mix(vec3(.46, .17, .08), vec3(1), smoothstep(-.1, .75, toCamera)) * (3. - 1.3 * facet.y);
    vec3 light = glow > 0. ? glow * heat : ambientLight(world, normal, 1.) + sunColor() * sun;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(color * color * light), _FogColor.rgb, fogAt(gl_Position.w));
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, 1);
}
#endif
