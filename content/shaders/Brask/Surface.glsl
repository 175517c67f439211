// Models: buildings, people, plants. Vertex alpha is the ambient occlusion; uv holds the glow and the wind sway.
#include "Brask/Light.glsl"
#include "Brask/Grading.glsl"
uniform vec4 _Color = vec4(1);
uniform vec4 _GlowColor = vec4(1);
uniform float _GlowPulseAmount = 0;
uniform vec4 _HitInner = vec4(0);
uniform vec4 _HitOutter = vec4(0);
uniform vec4 _HitFade = vec4(1, 0, 0, 0);  // y: from 0 to 1, how much of their colours buildings lack
uniform vec4 _VertColor = vec4(0);
uniform sampler2D _MasterTexture;
uniform vec4 _SpecDir = vec4(.577, .577, .577, 0);

#ifdef FIGURE
// Their faces are so small that all of their light is found at the corners: most would take more pixels than they have.
varying vec4 seen;
#else
varying vec4 ambientAndFog;
varying vec4 sunlitAndAlpha;
#endif
#ifdef GRAINED
// What is grained has no alpha, and twice the number of its material is added to the fog: each further varying costs time for every triangle.
varying vec4 shadowPlace;
#define grainPlace vec2(shadowPlace.w, sunlitAndAlpha.a)
#elif !defined(FIGURE)
varying vec3 shadowPlace;
#endif
#ifdef BURNT
varying vec4 charred;   // a place for the pattern, how much soot is seen there, and how much the char glows
#endif

#ifdef VERTEX
// The material rows are paint, bare metal and plants. Metal is what has little colour of its own.
vec3 shineOf(vec3 color, vec3 normal, float sway) {
    if (textureSize(_MasterTexture, 0).x < 2)
        return vec3(0);
    float tint = max(color.r, max(color.g, color.b)) - min(color.r, min(color.g, color.b));
    float row = sway > 0. ? .99 : tint < .1 && color.g < .5 ? .5 : 0.;
    vec4 shine = textureLod(_MasterTexture, vec2(.05, row), 0.);
    float metal = textureLod(_MasterTexture, vec2(.3, row), 0.).r;
    float facing = max(dot(normal, normalize(_SpecDir.xyz - _CameraForward.xyz)), 0.);
    return mix(vec3(1), color * 4., metal) * (shine.r * pow(facing, 2. + shine.g * 60.));
}

// The least liveries are those of what hands hold, and of heads.
const float tools = .07, heads = .15;

// What is added to the mark of a figure where it holds something: see Engine/Contours.
const float toolMark = 4. / 255.;

// Light from the viewer, so that people have no dark side: on their bodies and on their heads. It also reaches below hats. There the sun is weaker,
// and less yellow, as it would turn every skin white or orange.
const vec3 bodyFill = vec3(1.20, 1.20, 1.22), headFill = vec3(2.30, 2.18, 2.02);
const vec3 bodySun = vec3(.80, .83, .90), headSun = vec3(.38, .42, .50);
const float bodyOpen = .65, headOpen = .9;

// Figures are small on the screen: what turns away from sun and viewer is darker than it would be, and the sky shines on their upper edges. So one
// sees how round they are. Heads have little of it, as fair skin would turn brown.
const vec3 bodyShade = vec3(.38, .34, .46), headShade = vec3(.72, .62, .60);
const float bodyLit = 1.38, headLit = 1.15;
const vec3 skyRim = vec3(.5, .6, .8);

// Figures are so bright that they wouldn't show the light of an explosion. It therefore also shines on them regardless of what they wear, in a deeper
// colour, and dims the opposite one: how much for each part by which it dazzles, and at most; how deep; and how much it dims.
const float glare = 5., mostGlare = .8, glareDepth = 1.6, glareContrast = 2.;

vec3 formOf(vec3 normal, bool isHead) {
    float key = dot(normal, normalize(_PrimaryLightDir.xyz + vec3(0, .3, 0) - 1.2 * _CameraForward.xyz));
    return isHead ? mix(headShade, vec3(headLit), smoothstep(-.4, .7, key)) : mix(bodyShade, vec3(bodyLit), smoothstep(-.3, .9, key));
}

// Marks below this, as in Engine/Contours, are those of enemies.
const float enemies = .212;

// The marks of beaten figures are negative: see FigurePallor. These are lit and painted like others, but with this alpha, Engine/Contours draws no
// line around them.
const float unmarked = .8;

// The mark of a figure that staggers from a hit, by which its contour is white, and the least light at its rim that says so. No status is as bright.
const float staggering = 112. / 255., leastFlash = .6;

// The player's people keep the clothes of their cards. Jackets, scarves, capes, flags and vehicles of enemies are crimson: all whose livery is above
// this, as Figure.SIDE_LIVERY is. It is deeper below than above, or it would be one flat shape. What else is blue, cyan or teal there is black, as these
// are the colours of the player's side. What was violet is of another red, and a little violet, to tell the card. Bluish metal is unchanged.
const float sided = .7;
const vec3 enemyRed = vec3(.82, .11, .15), enemyShade = vec3(.56, .03, .10);   // as in SquadColours
const vec3 enemyWine = vec3(.62, .03, .10);
const vec3 coatLight = vec3(.26, .77, .61);  // blue and pale coats get a lighter red than brown and dark ones
const float lightestCoat = 1.35, ownCoat = .12;
const vec3 enemyGear = vec3(.39, .36, .40);
const float violet = .8, belowHat = 1.4;

// Liveries as in Figure.cs: those of hats, of trousers and boots, and of collars, cuffs and belts
const int hat = 27, legs = 49, trim = 242;

// From afar, enemies are a head, a coat and legs: light edges end the coat, and trousers are dark. All have some of their own colour, to tell the card,
// but no edge is as blue as the player's.
const vec3 enemyTrim = vec3(.88, .82, .72), leastTrim = vec3(.75, 0, 0), enemyNavy = vec3(.13, .14, .22);
const float ownTrim = .2, ownLegs = .4;

// Hats are most of what one sees from above, and tell the card. Those that are blue, cyan or teal are black with red bands, and keep a hint of their own
// colour. Yellow and lime ones, which would be the brightest spots on both sides, are dark too.
const vec3 enemyBlack = vec3(.195, .18, .30);
const vec3 leastHint = vec3(.1, .1, .38), mostHint = vec3(.6, 1, 1);
const vec3 enemyOilskin = vec3(.30, .18, .34);

vec3 enemyHat(vec3 color, float most, float light) {
    if (color.r > .4 * color.b)
        return mix(color, color * enemyOilskin, smoothstep(.02, .08, color.g - .5 * (color.r + color.b)));
    return color.g < .7 * color.b ? enemyRed * (.5 + .7 * light) : enemyBlack * clamp(.1 + .9 * color / most, leastHint, mostHint) * (.5 + .8 * light);
}

vec3 enemyColor(vec3 color, float livery) {
    float light = dot(color, vec3(.3, .59, .11)), most = max(color.r, max(color.g, color.b));
    int part = int(livery * 255. + .5);
    if (part == trim)
        return enemyTrim * mix(vec3(1), max(color / most, leastTrim), ownTrim);
    if (livery > sided)
        return max(mix(enemyShade, enemyRed, .5 + .5 * vertexNormal.y) * min(dot(color, coatLight), lightestCoat) + ownCoat * (color - light), 0.);
    if (part == hat)
        return enemyHat(color, most, light);
    if (part == legs)
        return mix(enemyNavy, color, ownLegs);
    if (livery > 0. && livery < tools)
        return color;
    bool isHead = livery > tools && livery < heads;
    float chroma = color.b - min(color.r, color.g);
    vec3 wine = (enemyWine + vec3(0, 0, violet * color.r)) * ((.1 + 2. * light) * (isHead ? 1. : belowHat));
    vec3 other = color.r < .4 * color.b && !isHead ? enemyGear * (.6 + light) : wine;
    return mix(color, other, smoothstep(.15, .25, chroma) * smoothstep(.15, .26, 1. - max(color.r, .7 * color.g) / max(color.b, .01)));
}

// How much darker teal is on the player's side: so much light would make it cyan.
const float deepTeal = .45;

vec3 uniformed(vec3 color, float mark) {
    if (mark > .5)
        return color;
    if (mark > enemies)
        return color * (1. - deepTeal * max(min(color.g, color.b) - color.r, 0.));
    if (vertexUv.x > 0.)
        return color.b > color.r && vertexUv2.y == 0. ? color.bgr * vec3(1, .45, .6) : color;
    return enemyColor(color, vertexUv2.y);
}

// Marks of the skin, the jaw, the hair and the hands of squads, as in Figure.cs. The lowest two bits of all but that of hair are the skin's tone.
const int skinMark = 28, jawMark = 32, hairMark = 36, handMark = 40;

// The tones as they are baked, those that people have instead, from fair to dark, and the colours of their hair.
const vec3 baked[4] = vec3[](vec3(.73, .56, .47), vec3(.73, .51, .39), vec3(.60, .37, .25), vec3(.54, .32, .21));
const vec3 tones[4] = vec3[](vec3(.77, .55, .42), vec3(.75, .50, .36), vec3(.61, .38, .26), vec3(.49, .30, .20));
const vec3 hairs[5] = vec3[](vec3(.80, .62, .24), vec3(.72, .27, .08), vec3(.38, .21, .13), vec3(.15, .16, .22), vec3(.66, .67, .70));

// What is added to the number of the hair of those who have a beard
const int bearded = 8;

// The members of a squad are different people. See FigureBearing.
vec3 personal(vec3 color, int tone, int hair) {
    int mark = int(vertexUv2.y * 255. + .5);
    if (mark < skinMark || mark > handMark + 3)
        return color;
    bool isJaw = mark >= jawMark && mark < hairMark;
    return mark == hairMark || isJaw && hair >= bearded ? hairs[hair % bearded] : color * tones[tone] / baked[mark & 3];
}

// What is left of the light of a pale building, which keeps its shading, and how grey it is
const vec3 paleLight = vec3(.68, .71, .78);
const float mostPale = .85;

vec3 paled(vec3 light, float pallor) {
    return mix(light, paleLight * dot(light, vec3(.3, .59, .11)), mostPale * pallor);
}

// The colour of a single model. Negative green and blue are the numbers of a person's skin and hair, from -1 on.
vec3 tinted(vec3 color, vec3 tint) {
    return tint.g < 0. ? personal(color, int(-tint.g - .5), int(-tint.b - .5)) * tint.r : color * tint;
}

// Red light from behind enemies, on all that faces away from the viewer.
const vec3 enemyRim = vec3(.30, .02, .03);

// What glows more than this is fire in a damaged building: it flickers, and keeps its colour where lights are dimmed.
const float fire = 1.;

#ifdef BURNT
uniform sampler2D _GroundPaint;
uniform vec4 _GroundArea = vec4(0, 0, 1, 1);   // its corner and size

const vec3 soot = vec3(.43, .38, .35);

// Metres around the foot of a ruin in which the ground lends it its colour.
const float surroundings = 1.5;

vec3 groundAround(vec2 foot) {
    vec2 at = (foot - _GroundArea.xy) / _GroundArea.zw, aside = vec2(surroundings, 0) / _GroundArea.zw;
    return (textureLod(_GroundPaint, at + aside, 0.).rgb + textureLod(_GroundPaint, at - aside, 0.).rgb
          + textureLod(_GroundPaint, at + aside.yx, 0.).rgb + textureLod(_GroundPaint, at - aside.yx, 0.).rgb) * .25;
}

// The least share of paint on what stays of a ruin
const float telling = .95;

// Red is how much of the paint is left. The rest is soot, or dust of the ground, of which there is as much as green.
vec3 burnt(vec3 paint, vec2 left) {
    vec3 cover = soot;
    if (left.y > 0.) {
        cover = mix(soot, groundAround((vec4(0, 0, 0, 1) * placement()).xz), left.y);
        left.x = max(left.x, telling * vertexUv2.y * (1. - 3. * max(left.y - .5, 0.)));
    }
    float relief = mix(dot(paint, vec3(.3, .59, .11)), .5, .6 * left.y);
    return mix(cover * (.76 + .45 * relief), paint, left.x);
}
#endif

#ifdef YIELDING
// East, north and radius of the circles in which no tree may stand: so far before the feet of units as trees would hide them.
uniform vec4 _Clearings[16];

// What stays of a tree in a clearing: it ducks, and bends aside by so many radians unless its root is nearly in the middle
const float duckedWidth = .75, duckedHeight = .36, bent = 1.05, straight = .6;

// Metres from a clearing to the unit's feet, and those by which a trampled rock or prop sinks into the ground
const float toFeet = 1.4, depthOfTrampled = 1.5;

// Bends a whole tree around its root, whose place is in the second uv, and sinks a prop, whose place is 256 metres farther north, into the ground.
vec3 yielded(vec3 world) {
    vec2 root = vec2(vertexUv2.x * 128. - 64., vertexUv2.y);
    bool isTrampled = root.y > 128.;
    if (isTrampled)
        root -= vec2(0, 256) + normalize(_CameraForward.xz) * toFeet;
    float size = 1.;
    vec2 aside = vec2(0);
    // A loop that ends at the first clearing without a radius would cost a software renderer more than all of them do.
    for (int i = 0; i < 16; i++) {
        vec2 way = root - _Clearings[i].xy;
        float left = _Clearings[i].z > 0. ? length(way) - _Clearings[i].z : 1.;
        aside = left < size ? way : aside;
        size = min(size, left);
    }
    size = smoothstep(0., 1., size);
    if (isTrampled)
        return world - vec3(0, depthOfTrampled * (1. - size), 0);
    float height = world.y * mix(duckedHeight, 1., size), far = length(aside), angle = bent * (1. - size) * min(far / straight, 1.);
    vec2 top = aside / max(far, .01) * (height * sin(angle));
    return vec3(mix(root, world.xz, mix(duckedWidth, 1., size)) + top, height * cos(angle)).xzy;
}
#endif

#ifdef NEARBY
// The liveries of posts and boards, in twentieths: see ContentBuild/Models/Buildings/Weathering
const int posts = 5, boards = 6;

// Metres that the texture of the grain is wide on them, across the fibres and along them
const vec2 grainWidth = vec2(1.5, 3.4);

float materialOf(int livery) {
    return livery == posts || livery == boards ? 1. : 0.;
}

// No normals are needed, so that fibres run evenly around what is round.
vec2 findGrain(int livery) {
    vec3 at = vertexPosition;
    return (livery == posts ? vec2(at.x + at.z, at.y) : vec2(at.y + at.z, at.x)) / grainWidth;
}
#elif defined(GRAINED)
// The liveries of buildings tell what they are made of, in twentieths: see ContentBuild/Models/Buildings/Weathering. The materials are wood, plaster,
// metal, tiles and glass.
const float materials[19] = float[](0., 0., 0., 0., 0., 0., 0., 0., 1., 0., 0., 5., 2., 4., 0., 0., 3., 4., 3.);
const int glass = 11, roundMetal = 18;

// How bright and how sharp the sun's reflection on tanks and domes is, and how far it moves while they cross half of the screen
const float gleam = .42, gleamSharpness = 14., gleamSlide = .7;

// Round metal only has seams around it: the middle of a plate, in widths of the grain
const float plateMiddle = .0625;

// Reflections on glass for each metre, how far they lean, and how many of them a window passes while it crosses half of the screen
const float reflections = .8, reflectionLean = .55, reflectionSlide = 2.5;

// Metres that the texture of the grain is wide
const float grainWidth = 4.;

// Large flat walls and roofs are lit as if buildings bulged a little, so much for each metre from this height: they are lighter at their upper edges
// and towards the sun, and darker at their feet.
const float bulge = .07, bulgeHeight = 1.6;

// Smaller models are those on the map, where the grain would only flicker.
const float leastSize = .6;

// Returns the number of the material, or 0. It must be the same at all corners of a face: what lies between two of them is another one.
float materialOf(int livery) {
    return livery < 19 && length(placement()[1].xyz) > leastSize ? materials[livery] : 0.;
}

// The grain runs down walls and roofs. Each face has another piece of it.
vec2 findGrain(int livery) {
    float lean = length(vertexNormal.xz);
    vec2 aside = vec2(-vertexNormal.z, vertexNormal.x) / max(lean, .01);
    vec2 wall = vec2(dot(vertexPosition.xz, aside) + dot(vertexNormal.xz, vec2(5.3, 3.1)), vertexPosition.y / max(lean, .01));
    return (lean > .2 ? wall : vertexPosition.xz) / grainWidth;
}
#endif

#if defined(GRAINED) && defined(OWN_VALUES)
// Teal flags are red on enemies' buildings, whose glow has no alpha. Cloth is what sways. Borders and emblems keep their colours, which tell the faction.
// FallenHeadquarters does the same.
const vec3 flagRed = vec3(1.3, 1, .35);

vec3 flownBy(vec3 color, float sway, float side) {
    return side < .5 && sway > 0. && min(color.g, color.b) > 1.5 * color.r ? color.grb * flagRed : color;
}
#endif

void main() {
#if defined(GRAINED) && !defined(NEARBY)
    vec3 world = place(), normal = placeDirection(vertexNormal + bulge * (vertexPosition - vec3(0, bulgeHeight, 0)));
#else
    vec3 world = place(), normal = placeDirection(vertexNormal);
#endif
#ifdef YIELDING
    world = yielded(world);
#endif
    float sway = vertexUv.y, glow = vertexUv.x, open = vertexColor.a;
    world.xz += sway * vec2(.06, -.04) * sin(_Time.x * vec2(1.7, 1.3) + world.x * vec2(.7, .4) - world.z * vec2(.5, 0) + vec2(0, 1.57));

    vec4 own = each(0);
    bool isBeaten = own.a < 0.;
    own.a = abs(own.a);
    float mark = own.a;
#ifdef GRAINED
    const bool isFigure = false;
#else
    bool isFigure = own.a < .5;
#endif
    vec3 sun = vec3(1);
    vec3 fill = vec3(0), rim = vec3(0), form = vec3(1);
    vec4 flash = flashes(world, normal);
    float front = clamp(dot(normal, -_CameraForward.xyz), 0., 1.);
    if (isFigure) {
        bool isHead = vertexUv2.y > tools && vertexUv2.y < heads;
        fill = (isHead ? headFill : bodyFill) * front;
        open = mix(open, 1., isHead ? headOpen : bodyOpen);
        sun = isHead ? headSun : bodySun;
        if (own.a < enemies && vertexUv2.y > sided)
            rim = enemyRim * pow(1. - front, 2.);
        // Blue light would make the red hats of enemies violet.
        rim += (own.a < enemies ? skyRim.bgr : skyRim) * (vertexColor.rgb * vertexColor.rgb + .1) * pow(1. - front, 3.) * max(normal.y + .3, 0.);
        vec3 blaze = flash.rgb * min(flash.a * glare, mostGlare);
        rim += blaze * flash.rgb * (glareDepth / (flash.r + flash.g + flash.b + .01));
        form = formOf(normal, isHead) / (1. + blaze.bgr * glareContrast);
        if (vertexUv2.y > 0. && vertexUv2.y < tools)
            mark += toolMark;
        mark = isBeaten ? unmarked : mark;
    }
#ifdef BURNT
    // What was lit is dark, and only embers glow.
    glow = max(glow - 1., 0.);
    vec3 color = burnt(vertexColor.rgb, own.rg);
    // Char is as grey as metal, but ruins don't shine.
    float shine = 1. - step(.001, own.g);
    float pale = smoothstep(.34, .5, max(color.r, max(color.g, color.b)));
    // Ruins lose soot as dust covers them. Guns that are damaged have as much as they lack paint.
    float stains = own.g > 0. ? 1. - 1.4 * own.g : 1. - own.r;
    charred = vec4(vertexPosition.xz + vertexPosition.y * vec2(.7, -.9), pale * stains, own.b * (1. - pale));
    // Dust lies as flat as the ground, and is as light.
    normal = normalize(normal + vec3(0, 1.2 * own.g * (1. - own.r), 0));
#else
    vec3 paint = uniformed(vertexColor.rgb, own.a);
#if defined(GRAINED) && defined(OWN_VALUES)
    paint = flownBy(paint, sway, each(1).a);
#endif
    vec3 color = tinted(paint, own.rgb);
    const float shine = 1.;
#endif
    color *= color;
    float lit = 1. - step(.001, glow);
    vec3 ambient = color * ((skyLight(normal, open) + flash.rgb * open + fill) * form * lit + glow * 3.2) + rim * lit;
    vec3 sunlit = (color * sunLight(normal, open) * sun * form + shineOf(color, normal, sway) * sunColor() * (open * shine)) * lit;
#ifdef OWN_VALUES
    if (glow > fire)
        ambient *= 1. + .14 * sin(_Time.x * 11. + world.x * 2.) * sin(_Time.x * 7.3 + world.z);
    else
        ambient = mix(ambient * each(1).rgb * (1. + each(2).x * sin(_Time.x * 6.)), ambient, lit);
    ambient = paled(ambient, each(5).y);
    sunlit = paled(sunlit, each(5).y);
    // On figures, the light of a status stays at the rim: it would dye their clothes.
    vec4 hit = mix(each(4), each(3), isFigure ? 1. - pow(1. - front, 3.) : front);
    float white = min(each(4).r, min(each(4).g, each(4).b));
    if (isFigure && white > leastFlash)
        mark = staggering;
    // Blue light would turn the red of enemies to mauve, and any colour would hide what a face says.
    if (own.a < enemies && hit.b > hit.r)
        hit.rgb = hit.bgr;
    if (isFigure && vertexUv2.y > tools && vertexUv2.y < heads)
        hit.rgb = vec3(.5 * dot(hit.rgb, vec3(.33)));
    // White light makes clothes bright in their own colours, or who is hit would look bleached.
    ambient += hit.rgb * hit.rgb * (isFigure ? mix(vec3(1), color * 1.6, white) : vec3(1));
    // Its own muzzle flash lights the front of a model.
    if (each(6).a > 0.)
        ambient += each(6).rgb * each(6).a * max(dot(normal, placeDirection(vec3(0, 0, 1))), 0.);
#endif

    // Shadows of what moves are some frames old. Figures, which have marks for an alpha, would fall or jump into their own.
    // Elsewhere their heads are free of it: the shadow of what they hold would look like a stain on the face.
    float shift = isFigure ? .8 : 0.;
#ifndef YIELDING
    if (vertexUv2.y > tools && vertexUv2.y < heads)
        shift = .8 * length(placement()[0].xyz);
#endif
    vec3 shaded = shadowPlaceOf(world + _PrimaryLightDir.xyz * shift, normal);
#ifdef YIELDING
    shaded.z -= step(.5, lostShadow(world));
#endif
    gl_Position = _ViewProjection * vec4(world, 1);
#ifdef FIGURE
    vec3 light = ambient + sunlit * (textureLod(_SunStaticMap, shaded, 0.) * textureLod(_SunMovingMap, shaded, 0.));
    seen = vec4(mix(corrected(tone(light)), _FogColor.rgb, fogAt(gl_Position.w)), mark);
#else
    shadowPlace.xyz = shaded;
    ambientAndFog = vec4(ambient, fogAt(gl_Position.w));
    sunlitAndAlpha = vec4(sunlit, mark);
#ifdef GRAINED
    int livery = int(vertexUv2.y * 20. + .5);
    vec2 grain = findGrain(livery);
#ifndef NEARBY
    if (livery == glass)
        grain.x = (grain.x * grainWidth + vertexPosition.y * reflectionLean) * reflections + gl_Position.x / gl_Position.w * reflectionSlide;
    if (livery == roundMetal) {
        grain = vec2(plateMiddle, vertexPosition.y / grainWidth);
        vec3 right = vec3(-_CameraForward.z, 0, _CameraForward.x) * (gl_Position.x / gl_Position.w * gleamSlide);
        float facing = max(dot(normal, normalize(_PrimaryLightDir.xyz - _CameraForward.xyz - right)), 0.);
        sunlitAndAlpha.rgb += sunColor() * (1. - color) * (gleam * open * pow(facing, gleamSharpness));
    }
#endif
    shadowPlace.w = grain.x;
    sunlitAndAlpha.a = grain.y;
    ambientAndFog.a += 2. * materialOf(livery);
#endif
#endif
}
#endif

#ifdef FRAGMENT
out vec4 color;

#ifdef CUTAWAY
#include "Brask/Cutaway.glsl"
#endif

#ifdef BURNT
#include "Brask/Noise.glsl"

// Soot lies on pale paint in a few large patches with a crisp rim. Embers glow in what is char already, in lines that eat their way through it.
vec3 sooted(vec3 light) {
    float patches = blot(charred.xy * .62 + 3.) * .82 + blot(charred.xy * 2.6) * .18;
    light *= mix(vec3(1), vec3(.46, .40, .37), charred.z * (.45 * smoothstep(.37, .40, patches) + .55 * smoothstep(.50, .53, patches)));
    float ember = blot(charred.xy * 2.3 + 9.) + .02 * sin(_Time.x * 2.3 + charred.x * 3.);
    return light + vec3(1.5, .34, .05) * (charred.w * smoothstep(.045, 0., abs(ember - .52)) * smoothstep(.45, .62, patches));
}
#endif

#ifdef GRAINED
uniform sampler2D _Grain;

// How strong the grain is
#ifdef NEARBY
const float relief = 1.15;
#else
const float relief = 2.1;
#endif

// A broad soft band on glass
float reflectionAt(float place) {
    return clamp(1.5 - 6. * abs(fract(place) - .5), .5, .95);
}

float grainOf(float material) {
    vec4 light = texture(_Grain, grainPlace);
    float own = material > 3.5 ? light.a : material > 2.5 ? light.b : material > 1.5 ? light.g : material > .5 ? light.r : .5;
    own = material > 4.5 ? reflectionAt(grainPlace.x) : own;
    return 1. + relief * (own - .5);
}
#endif

#ifdef FIGURE
void main() {
    color = seen;
}
#else
void main() {
#ifdef CUTAWAY
    float left = cutAway();   // first, as what it discards needs no light
#endif
    vec3 light = ambientAndFog.rgb + sunlitAndAlpha.rgb * (texture(_SunStaticMap, shadowPlace.xyz) * hardMovingSun(shadowPlace.xyz));
    float fog = ambientAndFog.a, alpha = sunlitAndAlpha.a;
#ifdef GRAINED
    float material = floor(fog * .5 + .25);
    light *= grainOf(material);
    fog -= 2. * material;
    alpha = 1.;
#endif
#ifdef BURNT
    light = sooted(light);
#endif
    color = vec4(mix(corrected(tone(light)), _FogColor.rgb, fog), alpha);
#ifdef CUTAWAY
    color.a = left;
#endif
#ifdef INTERFERENCE
    float bands = sin(gl_FragCoord.y * .5 + _Time.y * 9.) * .12 + step(.96, fract(gl_FragCoord.y * .002 - _Time.y * .4)) * .25;
    color.rgb = vec3(.45, .9, 1.) * (dot(color.rgb, vec3(.4, .5, .2)) + .14 + bands);
#endif
}
#endif
#endif
