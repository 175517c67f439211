// The clouds over the areas that the radar doesn't reach yet: pale in the sun, blue at their sides and below, where they fade into the haze.
// They are darker than what they must not outshine. They drift, and their puffs slide to and fro.
#include "Brask/Light.glsl"
varying vec3 seen;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    vec2 phase = vertexUv2 * 6.2832;
    world += vec3(.08, .05, .06) * sin(_Time.x * vec3(.31, .47, .23) + phase.xyx) + vec3(.28, 0, .12) * sin(_Time.x * vec3(.17, 0, .13));
    // "vertexColor" is lighter towards the top of a puff.
    float light = dot(normal, _PrimaryLightDir.xyz) * .42 + vertexColor.r * .58;
    vec3 color = mix(vec3(.40, .55, .74), vec3(.66, .77, .88), smoothstep(.08, .64, light));
    seen = mix(color, vec3(.88, .92, .94), smoothstep(.58, .96, light));
    seen = mix(seen, vec3(.27, .50, .62), .75 * smoothstep(1.5, .85, world.y));
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, 1);
}
#endif
