// Smoke, steam, dust and fire. Their models are faceted balls around the origin, whose rims fade: a solid one would look like a boulder.
#pragma blend alpha
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);

varying vec4 seen;

#ifdef VERTEX
void main() {
    vec3 world = place(), outward = placeDirection(vertexPosition + vec3(0, .001, 0)), facet = placeDirection(vertexNormal);
    vec3 normal = normalize(facet * 2. + outward);
    vec4 own = each(0);
    vec3 color = vertexColor.rgb * own.rgb;
    float glow = vertexUv.x, sun = max(dot(normal, _PrimaryLightDir.xyz) * .6 + .4, 0.);
    // Facets of fire differ in brightness as if its light came from below.
    vec3 light = glow > 0. ? vec3(glow * (3. - 1.3 * facet.y)) : ambientLight(world, normal, 1.) + sunColor() * sun;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen.rgb = mix(tone(color * color * light), _FogColor.rgb, fogAt(gl_Position.w));
    seen.a = own.a * smoothstep(-.08, .5, dot(outward, -_CameraForward.xyz));
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = seen;
}
#endif
