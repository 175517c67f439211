// Opens a building where it hides a figure, which is then drawn there as elsewhere, and marks these pixels: Engine/Contours tints them.
#pragma blend mark
#pragma depth behind
uniform vec4 _CameraForward;
uniform float _Faintness = 0;   // 1 while the figure appears or goes

// From the mark of the figure, halfway to the next lower one, and less far for a faint tint.
const float halfway = 8. / 255., faint = 4. / 255.;

// Metres behind the figure, of which parts would flicker
const float depth = .03;

varying float mark;

#ifdef VERTEX
void main() {
    mark = each(0).a - halfway + faint * _Faintness;
    gl_Position = _ViewProjection * vec4(place() + _CameraForward.xyz * depth, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(0, 0, 0, mark);
}
#endif
