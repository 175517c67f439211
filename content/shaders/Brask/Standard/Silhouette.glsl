// The part of a figure that a building hides: it only marks these pixels, which Engine/Contours draws like coloured glass. Drawn as a second
// material.
#pragma blend mark
#pragma depth behind
#pragma cull off
uniform vec4 _CameraPosition;

// Metres towards the camera within which nothing hides it: low steps and the ground don't.
const float near = 1.1;

// From the mark of the figure, halfway to the next one.
const float halfway = 8. / 255.;

varying float mark;

#ifdef VERTEX
void main() {
    vec3 world = place();
    mark = each(0).a + halfway;
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 front = _ViewProjection * vec4(world - normalize(world - _CameraPosition.xyz) * near, 1);
    gl_Position.z = front.z / front.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(0, 0, 0, mark);
}
#endif
