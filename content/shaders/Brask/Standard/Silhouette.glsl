// The part of a figure that a building hides: the figure itself, bathed in the colour of its side. Drawn as a second material.
#pragma depth behind
#include "Brask/Light.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Side = vec4(1);

// Metres towards the camera within which nothing hides it: low steps and the ground don't.
const float near = 1.1;

// The depth test keeps what is farthest, so the figure is mirrored: its front has to be farther than its back. Above 1 / cos(the camera's pitch).
const float mirrored = 2.2;

// Metres before and behind its middle. Farther, it would be drawn over what isn't hidden.
const float deepest = .45;

const float tint = .66;

varying vec4 shade;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);

    // From the axis on which the figure stands in its rest pose.
    vec3 forward = vec4(vertexPosition.x, 0, vertexPosition.z, 0) * placement();
    float back = clamp(dot(forward.xz, normalize(_CameraForward.xz)), -deepest, deepest);

    vec3 own = tone(vertexColor.rgb * vertexColor.rgb * (ambientLight(world, normal, vertexColor.a) + sunLight(normal, vertexColor.a)));
    float light = dot(own, vec3(.3, .59, .11));

    // Alpha is the mark of the figure, or this part would have a contour of its own.
    shade = vec4(mix(own, _Side.rgb * (.42 + .75 * light), tint), each(0).a);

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
