// Fire and clods: solid faceted balls around the origin, which vanish by shrinking.
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);

varying vec3 seen;

#ifdef SOFT
uniform vec4 _CameraPosition;
varying float facing;       // 0 at the outline
varying float cover;
#endif

#ifdef VERTEX
void main() {
    vec3 world = place(), outward = placeDirection(vertexPosition + vec3(0, .001, 0)), facet = placeDirection(vertexNormal);
    vec3 normal = normalize(facet * 2. + outward);
    vec3 color = vertexColor.rgb * each(0).rgb;
    float glow = vertexUv.x, sun = max(dot(normal, _PrimaryLightDir.xyz) * .6 + .4, 0.);
    // Facets of fire differ in brightness as if its light came from below.
    vec3 light = glow > 0. ? vec3(glow * (3. - 1.3 * facet.y)) : ambientLight(world, normal, 1.) + sunColor() * sun;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(color * color * light), _FogColor.rgb, fogAt(gl_Position.w));
#ifdef SOFT
    facing = dot(outward, normalize(_CameraPosition.xyz - world));
    cover = each(0).a;
#endif
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
#ifdef SOFT
    color = vec4(seen, smoothstep(.25, .85, facing) * cover);
#else
    color = vec4(seen, 1);
#endif
}
#endif
