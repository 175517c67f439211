// The part of a figure that a building hides: the figure itself, bathed in the colour of its side. Drawn as a second material.
#pragma depth behind
#pragma each _Color _Foot
#include "Brask/Light.glsl"
uniform vec4 _CameraPosition;

// Metres towards the camera within which nothing hides it: low steps and the ground don't.
const float near = 1.1;

// The depth test keeps what is farthest, so the figure is mirrored: its front has to be farther than its back. Above 1 / cos(the camera's pitch).
const float mirrored = 2.2;

// Metres before and behind its middle. Farther, it would be drawn over what isn't hidden.
const float deepest = .45;

const float tint = .75;

varying vec4 shade;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    vec4 side = each(0);
    float back = 0.;
#ifdef OWN_VALUES
    back = clamp(dot(world.xz - each(1).xz, normalize(_CameraForward.xz)), -deepest, deepest);
#endif
    vec3 own = tone(vertexColor.rgb * vertexColor.rgb * (ambientLight(world, normal, vertexColor.a) + sunLight(normal, vertexColor.a)));
    float light = dot(own, vec3(.3, .59, .11));
    shade = vec4(mix(own, side.rgb * (.3 + .75 * light), tint), side.a);

    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 front = _ViewProjection * vec4(world - normalize(world - _CameraPosition.xyz) * (near + back * mirrored), 1);
    gl_Position.z = front.z / front.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = shade;
}
#endif
