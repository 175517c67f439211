// Shadows of clouds that drift over land and sea. They are the only sign of those high above the viewer.
float cloudShade(vec2 place) {
    vec2 p = place * .21 + vec2(_Time.x * .021, _Time.x * .008);
    float cover = sin(p.x * 1.7 + 1.9 * sin(p.y * 1.1 + .6)) + sin(p.y * 2.3 - p.x * .9);
    return 1. - .45 * smoothstep(.75, 1.35, cover);
}
