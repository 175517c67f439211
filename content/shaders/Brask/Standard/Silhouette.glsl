// A figure that a building hides: it only marks the figure's pixels, around which Engine/Contours draws an outline.
#pragma blend mark
#pragma depth off
#pragma cull off

// From the mark of the figure, halfway to the next one.
const float halfway = 8. / 255.;

varying float mark;

#ifdef VERTEX
void main() {
    mark = each(0).a + halfway;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(0, 0, 0, mark);
}
#endif
