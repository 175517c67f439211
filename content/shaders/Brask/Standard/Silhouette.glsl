// A figure that a building hides: one sees it as through glass, and it marks its pixels, around which Engine/Contours draws an outline. The figure
// itself is drawn over it, so that this remains where the building is.
#pragma blend mark
#pragma depth off
uniform vec4 _CameraForward;
uniform float _Faintness = 0;   // 1 while the outline appears or goes

// From the mark of the figure, halfway to the next one, and further for a faint outline.
const float halfway = 8. / 255., faint = 4. / 255.;

// The least liveries are those of what hands hold, which would only confuse the outline.
const float tools = .07;

// As people are sorted by nothing but their parts, what faces the viewer is lighter, and tells head, arms and legs apart.
const float turned = .45, facing = .6;

varying vec4 glass;

#ifdef VERTEX
void main() {
    bool isTool = vertexUv2.y > 0. && vertexUv2.y < tools;
    float mark = each(0).a + halfway + faint * _Faintness, front = clamp(dot(placeDirection(vertexNormal), -_CameraForward.xyz), 0., 1.);
    glass = vec4(vertexColor.rgb * (turned + facing * front) * (1. - mark), mark);
    gl_Position = isTool ? vec4(2, 2, 2, 1) : _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = glass;
}
#endif
