// The clouds over the areas that the radar doesn't reach yet: pale in the sun, and in the colours of sky and sea at their sides and below. They are
// darker than what they must not outshine. They drift slowly, each for itself.
#pragma blend alpha
#include "Brask/Map/Above.glsl"
uniform sampler2D _CloudTex;    // light in red, cover in green
uniform vec4 _Time;

varying vec2 seat;

#ifdef VERTEX
void main() {
    vec3 world = place();
    world.xz += vec2(.2, .05) * sin(_Time.x * vec2(.19, .31) + vertexUv2.x * 6.2832) + vec2(.25, .1) * sin(_Time.x * vec2(.17, .13));
    seat = vertexUv;
    gl_Position = projectAbove(world);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec2 cloud = texture(_CloudTex, seat).rg;
    vec3 shade = mix(vec3(.33, .53, .69), vec3(.64, .76, .87), smoothstep(.36, .68, cloud.r));
    color = vec4(mix(shade, vec3(.91, .935, .95), smoothstep(.64, .95, cloud.r)), cloud.g);
}
#endif
