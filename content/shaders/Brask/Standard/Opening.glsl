// Opens a building where it hides a figure, which is then drawn there as elsewhere, before the building covers it again like glass.
#pragma blend keep
#pragma depth behind
uniform vec4 _CameraForward;

// Metres behind the figure, of which parts would flicker
const float depth = .03;

#ifdef VERTEX
void main() {
    gl_Position = _ViewProjection * vec4(place() + _CameraForward.xyz * depth, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(0);
}
#endif
