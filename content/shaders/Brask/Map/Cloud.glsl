// The clouds over the areas that the radar doesn't reach yet: white in the sun, blue below. Their puffs slide to and fro.
#include "Brask/Light.glsl"
varying vec3 seen;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    vec2 phase = vertexUv2 * 6.2832;
    world += vec3(.10, .05, .08) * sin(_Time.x * vec3(.31, .47, .23) + phase.xyx);
    // "vertexColor" is lighter towards the top of a puff.
    float light = dot(normal, _PrimaryLightDir.xyz) * .34 + vertexColor.r * .66;
    vec3 color = mix(vec3(.36, .45, .74), vec3(.70, .79, .95), smoothstep(.12, .52, light));
    seen = mix(color, vec3(1., .99, .96), smoothstep(.52, .86, light));
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, 1);
}
#endif
