// The part of a figure that a building hides, flat in the colour of its side. Drawn as a second material.
#pragma depth behind
uniform vec4 _CameraPosition;
uniform vec4 _Color = vec4(1);

// Metres towards the camera within which nothing hides it: low steps and the ground don't.
const float near = .7;

#ifdef VERTEX
void main() {
    vec3 world = place();
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 front = _ViewProjection * vec4(world - normalize(world - _CameraPosition.xyz) * near, 1);
    gl_Position.z = front.z / front.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(_Color.rgb, 1);
}
#endif
