// Water and sky around a stage, painted as one sees them from its front. The water sways in the painting.
uniform sampler2D _MainTex;
uniform vec4 _Time;

varying vec3 ray;

// Where the painter stood, in the model's own metres
const vec3 eye = vec3(0, .1275, -.295);

// The slopes of sight at the painting's left and lower edges, and from there to the others: see ContentBuild/Images/Evening/EveningView
const vec2 corner = vec2(-.7, -.6), extent = vec2(1.4, .76);

#ifdef VERTEX
void main() {
    ray = vertexPosition - eye;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// The height of the painting's horizon, and how far waves sway at its lower edge
const float horizon = .5926, swell = .006;

void main() {
    vec2 at = (ray.xy / ray.z - corner) / extent;
    float near = max(horizon - at.y, 0.);
    at.x += swell * near * sin(5. / (near + .06) + _Time.x * 1.3);
    at.x = 1. - abs(1. - abs(at.x));    // it is mirrored beside its edges, on very wide screens
    color = vec4(texture(_MainTex, at).rgb, 1);
}
#endif
