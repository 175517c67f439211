// People and vehicles as large as on pages. They are lit for each pixel, and one sees what they are made of.
#pragma tag BraskShadowCaster
#pragma each _Color
#include "Brask/Light.glsl"
#include "Brask/Grading.glsl"
uniform vec4 _Color = vec4(1);

varying vec3 world;
varying vec3 normal;
varying vec3 restPlace;
varying vec3 shadowPlace;
varying vec4 paintAndOpen;
varying vec3 glowFogAndFabric;

#ifdef VERTEX
// The liveries of heads are below this. What is above them and in front throws no shadow on them: it would look like a stain on the face.
const float heads = .15;

void main() {
    world = place();
    normal = placeDirection(vertexNormal);
    restPlace = vertexPosition;
    float shift = vertexUv2.y < heads ? .8 * length(placement()[0].xyz) : 0.;
    shadowPlace = shadowPlaceOf(world + _PrimaryLightDir.xyz * shift, normal);
    vec3 paint = vertexColor.rgb * each(0).rgb;
    paintAndOpen = vec4(paint * paint, vertexColor.a);
    gl_Position = _ViewProjection * vec4(world, 1);
    glowFogAndFabric = vec3(vertexUv.x, fogAt(gl_Position.w), vertexUv2.y * 255.);
}
#endif

#ifdef FRAGMENT
#include "Brask/Fabrics.glsl"
out vec4 color;

// The share of the sun's light that is left for people, as pale cloth would have no folds in all of it
const float key = .86;

// Turns the normal by the slopes of a surface whose height is known for each pixel.
vec3 embossed(vec3 normal, float height) {
    vec3 aside = dFdx(world), down = dFdy(world);
    vec3 x = cross(down, normal), y = cross(normal, aside);
    float area = dot(aside, x);
    return normalize(abs(area) * normal - sign(area) * (dFdx(height) * x + dFdy(height) * y));
}

void main() {
    int fabric = int(glowFogAndFabric.z + .5) & 15;
    vec4 shine = shines[fabric];
    vec3 relief = reliefs[fabric];
    vec3 toViewer = -_CameraForward.xyz, paint = paintAndOpen.rgb, form = normalize(normal);
    float open = paintAndOpen.a, lump = 1. - abs(fract(lumps(restPlace * lumpSizes[fabric]) * relief.z) * 2. - 1.);
    form = embossed(form, lump * relief.x * 2.);
    paint *= 1. - relief.y * (1. - lump);

    float edge = 1. - max(dot(form, toViewer), 0.), facing = dot(form, _PrimaryLightDir.xyz);
    float sun = texture(_SunStaticMap, shadowPlace) * movingSun(shadowPlace) * (.35 + .65 * open);
    float lit = max((facing + shine.z) / (1. + shine.z), 0.);
    float gleam = shine.x * pow(max(dot(form, normalize(toViewer + _PrimaryLightDir.xyz)), 0.), shine.y);
    vec3 reflected = fabric == 4 || fabric == 12 ? paint * 3. : vec3(1);
    vec3 light = paint * ambientLight(world, form, open) + key * sunColor() * sun * (paint * lit + reflected * gleam);
    light += paint * _SecondaryLightColor.rgb * (shine.w * edge * edge * open);
    if (glowFogAndFabric.x > 0.)
        light = paint * glowFogAndFabric.x * 3.2;
    color = vec4(mix(corrected(tone(light)), _FogColor.rgb, glowFogAndFabric.y), 1);
}
#endif
