// Light, marks on the ground, shots: whatever covers and whatever adds light share a draw call.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float cover;
varying float heat;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;

    // Light hides as much as it is bright itself. So it turns what is behind it to its own colour, and never to white, however much of it comes together.
    cover = mix(1., dot(vertexColor.rgb, vec3(.3, .59, .11)), vertexUv2.y);
    heat = vertexUv2.x;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 paint = texture(_MainTex, uv);
    float alpha = paint.a * tint.a;

    // What glows is nearly white where it is hottest, and cools as it fades. On sand, one would not see a core that is as white as that, and red with a
    // yellow core would look like fire. Blue comes last, so that orange turns yellow before it is white. Green is how dark its edge is.
    float hot = paint.r * smoothstep(.4, 1., tint.a);
    vec3 glowing = mix(tint.rgb, max(tint.rgb, vec3(.78, min(.86 + .3 * tint.g, .94), .80)), vec3(hot, hot, hot * hot)) * (1. - paint.g);
    color = vec4(mix(paint.rgb * tint.rgb, glowing, heat) * alpha, alpha * cover);
}
#endif
