// What buildings hide of a figure, as a flat shape in the colour of its side. This darkens what is seen there to the brightest colour of the shape,
// and SilhouetteLight then lightens it to the darkest one: little of the building shines through, however many limbs are behind each other.
#pragma blend darken
#pragma depth behind
uniform vec4 _CameraForward;

// Metres by which a building must be nearer than the figure. The ground around its feet is less.
const float gap = .15;

// Marks below this, as in Engine/Contours, are those of enemies. What is hidden has one halfway to the next lower mark.
const float enemies = .212, halfway = 8. / 255.;

#ifdef LIGHTEN
const vec3 enemyShade = vec3(.67, .05, .12), ownShade = vec3(.08, .36, .72);
#else
const vec3 enemyShade = vec3(.82, .18, .24), ownShade = vec3(.21, .54, .93);
#endif

varying vec4 shade;

#ifdef VERTEX
void main() {
    vec3 world = place();
    float mark = each(0).a;
    shade = vec4(mark < enemies ? enemyShade : ownShade, mark - halfway);
    vec4 nearer = _ViewProjection * vec4(world - _CameraForward.xyz * gap, 1);
    gl_Position = _ViewProjection * vec4(world, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = shade;
}
#endif
