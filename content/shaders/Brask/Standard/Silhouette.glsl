// A figure that a building hides: it only marks the figure's pixels, around which Engine/Contours draws an outline. The figure itself is drawn
// over it, so that this remains where the building is.
#pragma blend mark
#pragma depth off
#pragma cull off
uniform float _Faintness = 0;   // 1 while the outline appears or goes

// From the mark of the figure, halfway to the next one, and further for a faint outline.
const float halfway = 8. / 255., faint = 4. / 255.;

// The least liveries are those of what hands hold, which would only confuse the outline.
const float tools = .07;

varying float mark;

#ifdef VERTEX
void main() {
    bool isTool = vertexUv2.y > 0. && vertexUv2.y < tools;
    mark = each(0).a + halfway + faint * _Faintness;
    gl_Position = isTool ? vec4(2, 2, 2, 1) : _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(0, 0, 0, mark);
}
#endif
