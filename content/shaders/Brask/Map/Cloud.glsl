// The clouds over the areas that the radar doesn't reach yet: warm in the sun, rosy at their sides, lilac below, where they fade into the
// haze. They drift, and their puffs slide to and fro.
#include "Brask/Light.glsl"
varying vec3 seen;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    vec2 phase = vertexUv2 * 6.2832;
    world += vec3(.08, .05, .06) * sin(_Time.x * vec3(.31, .47, .23) + phase.xyx) + vec3(.28, 0, .12) * sin(_Time.x * vec3(.17, 0, .13));
    // "vertexColor" is lighter towards the top of a puff.
    float light = dot(normal, _PrimaryLightDir.xyz) * .42 + vertexColor.r * .58;
    vec3 color = mix(vec3(.60, .65, .87), vec3(.93, .87, .95), smoothstep(.25, .6, light));
    seen = mix(color, vec3(1., .975, .91), smoothstep(.6, .92, light));
    seen = mix(seen, vec3(.45, .64, .76), .6 * smoothstep(1.25, .55, world.y));
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, 1);
}
#endif
