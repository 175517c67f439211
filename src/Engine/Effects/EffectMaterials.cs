/*
 * Turns an effect style into the stamp that its quads are drawn with. The first call of Get runs
 * Create, which paints the common sheet: PlaceOf gives each style its square, and ColorOf the
 * colour of each point in it, from a shape class, from a painter below or as white with the
 * opacity of OpacityOf. Several painters measure a distance that is negative within the shape and
 * let Smooth turn it into soft edges. Smoke, spray, fireballs and earth get materials of their own
 * instead, and AreaPaint answers for the styles it claims. What was built stays in static fields
 * until Reset, after which the next Get builds it again.
 */
namespace Ironvale.Engine;

/// <summary>
/// Draws the <see cref="EffectStyle"/>s into one texture on first use. So all effects share a draw call, except for smoke and fire.
/// </summary>
internal static class EffectMaterials
{
    /// <summary>
    /// Every square of PlaceOf must fit in here. The lowest row starts at 1024 and is 128 high,
    /// which gives 1152, so another row needs a greater height.
    /// </summary>
    private const int WIDTH = 512, HEIGHT = 1152;

    /// <summary>
    /// Also tells whether Create has run: Get looks at this field alone before it relies on the
    /// materials below.
    /// </summary>
    private static StampSheet? s_Paint;
    private static Material? s_Smoke, s_Fire, s_Blast, s_Earth;

    /// <summary>
    /// Styles that are not on the common sheet must be caught before the last line, because PlaceOf
    /// would answer for them with its default, the square of Glow.
    /// </summary>
    public static EffectStamp Get(EffectStyle style)
    {
        if (s_Paint == null)
            Create();
        // The stamp spans the whole sheet, with all forms and moments. BlastSheet.Find knows the
        // part for one form.
        if (BlastSheet.Has(style))
            return new EffectStamp(style == EffectStyle.Earth ? s_Earth! : s_Blast!);
        if (style == EffectStyle.Spray)
            return new EffectStamp(s_Fire!);
        if (style == EffectStyle.Cloud)
            return new EffectStamp(s_Smoke!, SmokePaint.Clouds);
        // Shares the material of Cloud. The 1 in X tells the shader that it is dust, where Cloud
        // leaves 0.
        if (style == EffectStyle.Dust)
            return new EffectStamp(s_Smoke!, SmokePaint.Dust, Vector2.UnitX);
        if (AreaPaint.Has(style))
            return AreaPaint.Get(style);
        // X switches on the hot colouring and Y is the share of added light: Beam passes (1, .15),
        // Glow (0, 1) and Drop (1, 0).
        return s_Paint!.Get(PlaceOf(style), new Vector2(IsHot(style) ? 1 : 0, LightOf(style)));
    }

    /// <summary>Whether the style covers what is behind it by parts, so that its particles must be sorted.</summary>
    public static bool NeedsSorting(EffectStyle style) => IsSmoke(style) || BlastSheet.Has(style);

    public static bool IsSmoke(EffectStyle style) => style is EffectStyle.Cloud or EffectStyle.Dust;

    /// <summary>
    /// Clears all of it together, since a single null sheet makes the next Get run Create, which
    /// sets every field and prepares AreaPaint anew.
    /// </summary>
    internal static void Reset()
    {
        s_Paint = null;
        s_Smoke = s_Fire = s_Blast = s_Earth = null;
        AreaPaint.Reset();
    }

    /// <summary>The square of a style in the texture, in pixels.</summary>
    private static (int X, int Y, int Size) PlaceOf(EffectStyle style) => style switch
    {
        EffectStyle.Circle => (0, 0, 192),
        EffectStyle.Brackets => (192, 0, 128),
        EffectStyle.Corners => (192, 512, 128),
        EffectStyle.Chevron => (448, 512, 64),
        EffectStyle.Disc => (384, 0, 128),
        EffectStyle.Laurel => (384, 128, 128),
        EffectStyle.Flash => (256, 1024, 128),
        EffectStyle.Wave => (320, 64, 64),
        EffectStyle.Mist => (320, 128, 64),
        EffectStyle.Stain => (128, 1024, 128),
        EffectStyle.Splash => (384, 1024, 128),
        EffectStyle.Drip => (320, 0, 64),
        EffectStyle.Plus => (64, 192, 32),
        EffectStyle.Star => (96, 192, 32),
        EffectStyle.Shade => (128, 192, 64),
        EffectStyle.Note => (192, 960, 64),
        EffectStyle.Drop => (128, 960, 64),
        EffectStyle.Puddle => (0, 640, 128),
        EffectStyle.Spark => (0, 768, 128),
        EffectStyle.Brand => (0, 896, 128),
        EffectStyle.Comet => (384, 640, 128),
        EffectStyle.Ember => (320, 192, 64),
        EffectStyle.Beam => (64, 512, 128),
        EffectStyle.Heat => (0, 512, 64),
        EffectStyle.Bolts => (320, 512, 128),
        EffectStyle.Seal => (256, 640, 128),
        EffectStyle.Gash => (128, 640, 128),
        EffectStyle.Slash => (0, 1024, 128),
        EffectStyle.Ricochet => (128, 768, 128),
        EffectStyle.Impact => (192, 128, 128),
        EffectStyle.Splinter => (0, 576, 64),
        EffectStyle.Chip => (448, 576, 64),
        EffectStyle.Shred => (128, 896, 64),
        EffectStyle.Contact => (192, 896, 64),
        EffectStyle.Scorch => (0, 256, 256),
        EffectStyle.Area => (256, 256, 256),
        EffectStyle.Petals => (256, 768, 256),
        _ => (0, 192, 64),
    };

    /// <summary>Whether the style has the colour of its particle around a white-hot core, if any, and within a dark edge.</summary>
    private static bool IsHot(EffectStyle style) => style is EffectStyle.Comet or EffectStyle.Ember or EffectStyle.Beam or EffectStyle.Bolts
        or EffectStyle.Slash or EffectStyle.Ricochet or EffectStyle.Gash or EffectStyle.Stain or EffectStyle.Drop or EffectStyle.Impact
        or EffectStyle.Contact or EffectStyle.Flash or EffectStyle.Splash or EffectStyle.Drip;

    /// <summary>The share of its colour that adds to what is behind it, instead of covering it.</summary>
    private static float LightOf(EffectStyle style) => style switch
    {
        EffectStyle.Glow => 1,
        EffectStyle.Beam => .15f,
        EffectStyle.Comet or EffectStyle.Gash or EffectStyle.Bolts or EffectStyle.Flash => .3f,
        EffectStyle.Impact => .2f,
        _ => 0,
    };

    /// <param name="point">From (-1, -1) to (1, 1).</param>
    private static Color ColorOf(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.Disc => RingWithShadow(point),
        EffectStyle.Laurel => Laurel(point),
        EffectStyle.Corners => Corners(point),
        EffectStyle.Chevron => Chevron(point),
        EffectStyle.Note => Note(point),
        EffectStyle.Seal => ImpactShapes.Seal(point),
        EffectStyle.Bolts => ImpactShapes.Bolts(point),
        EffectStyle.Spark => ImpactShapes.Spark(point),
        EffectStyle.Brand => ImpactShapes.Brand(point),
        EffectStyle.Gash => ImpactShapes.Gash(point),
        EffectStyle.Slash => ImpactShapes.Slash(point),
        EffectStyle.Ricochet => ImpactShapes.Ricochet(point),
        EffectStyle.Impact => ImpactShapes.Impact(point),
        EffectStyle.Contact => ImpactShapes.Contact(point),
        EffectStyle.Splinter => PieceShapes.Splinter(point),
        EffectStyle.Chip => PieceShapes.Chip(point),
        EffectStyle.Shred => PieceShapes.Shred(point),
        EffectStyle.Stain => ImpactShapes.Stain(point),
        EffectStyle.Splash => SplashShapes.Splash(point),
        EffectStyle.Drip => SplashShapes.Drip(point),
        EffectStyle.Flash => ImpactShapes.Flash(point),
        EffectStyle.Drop => ImpactShapes.Drop(point),
        EffectStyle.Comet => ShotShapes.Comet(point),
        EffectStyle.Ember => ShotShapes.Ember(point),
        EffectStyle.Beam => ShotShapes.Beam(point),
        EffectStyle.Puddle => Puddle(point),
        _ => new Color(1, 1, 1, Maths.Clamp01(OpacityOf(style, point))),
    };

    /// <summary>
    /// Results may exceed 1, which ColorOf clamps: Circle at a radius of .955 adds a full band to a
    /// fill of about .16. Smooth with the greater bound first falls as the distance grows. Star
    /// reaches 1 along the axes but only (.25, .25) on the diagonal, as the roots of both must add
    /// up to less than 1; hence its hollow sides. Glow has no case and takes the Dot at the end.
    /// </summary>
    private static float OpacityOf(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.Wave => MathF.Pow(Maths.Smooth(.5f, .92f, point.Length()), 2) * Maths.Smooth(1, .92f, point.Length()),
        EffectStyle.Mist => Maths.Smooth(1, .62f, point.Length()),
        EffectStyle.Circle => Band(point, .935f, .995f) + (point.Length() < .96f ? .02f + .2f * MathF.Pow(point.Length(), 8) : 0),
        EffectStyle.Area =>
            (.03f + .05f * Maths.Smooth(.8f, .95f, point.Length()) + .6f * Maths.Smooth(.94f, .955f, point.Length())) * Maths.Smooth(.985f, .97f, point.Length()),
        EffectStyle.Petals => Rim(point, .93f, .945f + .04f * MathF.Sqrt(1 - PetalAt(point) * PetalAt(point))),
        EffectStyle.Brackets => Band(point, .84f, .99f) * Maths.Smooth(.24f, .27f, DistanceToAxes(point)),
        EffectStyle.Plus => Maths.Smooth(.34f, .24f, DistanceToAxes(point)) * Maths.Smooth(1, .9f, point.Length()),
        EffectStyle.Star => Maths.Smooth(1, .9f, MathF.Sqrt(MathF.Abs(point.X)) + MathF.Sqrt(MathF.Abs(point.Y))),
        EffectStyle.Shade => Maths.Smooth(.5f, 0, Vector2.Max(Vector2.Abs(point) - new Vector2(.48f, .2f), Vector2.Zero).Length()),
        EffectStyle.Scorch => Scorch(point),
        EffectStyle.Heat => MathF.Pow(MathF.Max(0, 1 - point.LengthSquared()), 2),
        _ => Dot(point),
    };

    private static Color Note(Vector2 point)
    {
        // Stretching Y by 1.25 flattens the circle into a head .3 wide and .24 high to each side
        // of its middle.
        float head = ((point - new Vector2(-.28f, -.56f)) * new Vector2(1, 1.25f)).Length() - .30f;
        float stem = Box(new Vector2(0, .08f), new Vector2(.08f, .62f));
        // The middle of the flag depends on X, which makes it slant: it lies at .66 by the stem,
        // where X is -.04, and at .42 at the far end.
        float flag = Box(new Vector2(.26f, .54f + .4f * (.26f - point.X)), new Vector2(.3f, .14f));
        // The least distance joins the three parts into one shape, so the dark outline runs around
        // the whole and not through the overlaps.
        float away = MathF.Min(head, MathF.Min(stem, flag));
        return Color.Lerp(new Color(.1f, .07f, .1f), Color.White, Maths.Smooth(.04f, -.02f, away)) with { A = Maths.Smooth(.17f, .09f, away) };

        float Box(Vector2 middle, Vector2 half)
        {
            Vector2 beyond = Vector2.Abs(point - middle) - half;
            return MathF.Max(beyond.X, beyond.Y);
        }
    }

    /// <summary>Two pools that have run together, and a drop beside them.</summary>
    private static Color Puddle(Vector2 point)
    {
        const float MELT = .07f;
        // Each pool counts 1 on its own rim and more within, and the sum lets them melt together.
        // Where two rims cross, the sum is 2 and the depth below .07 * ln 2, about .05, so water
        // fills the notch between them.
        float water = Pool(-.14f, .04f, .6f, .42f) + Pool(.34f, -.14f, .4f, .3f) + Pool(.02f, .3f, .34f, .26f);
        // The logarithm turns the sum back into a depth, which for one pool alone is (1 - radius)
        // * deep. The drop is joined by Max instead, so it keeps its own outline and does not melt
        // into the pools.
        float depth = MathF.Max(MELT * MathF.Log(water), .16f * (1 - ((point - new Vector2(.66f, .42f)) / new Vector2(.16f, .11f)).Length()));
        // A thin ellipse inside the largest pool, of which the second factor leaves only the arc
        // at the upper left.
        float glint = Maths.Smooth(.03f, .0f, MathF.Abs(((point - new Vector2(-.1f, .06f)) / new Vector2(1, .68f)).Length() - .36f))
            * Maths.Smooth(.5f, .8f, Vector2.Dot(Vector2.Normalize(point + new Vector2(.1f, -.06f)), Vector2.Normalize(new Vector2(-.8f, .6f))));
        var color = Color.Lerp(new Color(.13f, .36f, .5f, .85f), new Color(.42f, .74f, .88f, .62f), Maths.Smooth(.035f, .055f, depth));
        // The opacity is set apart from the colour: the glint is opaque, and everything fades out
        // where the depth falls to 0.
        return Color.Lerp(color, Color.White, glint) with { A = float.Lerp(color.A, 1, glint) * Maths.Smooth(0, .015f, depth) };

        float Pool(float x, float y, float wide, float deep) =>
            MathF.Exp((1 - ((point - new Vector2(x, y)) / new Vector2(wide, deep)).Length()) * deep / MELT);
    }

    /// <summary>
    /// Max keeps the base from falling below 0 in the corners of the square, where the power of 2.2
    /// would give NaN.
    /// </summary>
    private static float Dot(Vector2 point) => MathF.Pow(MathF.Max(0, 1 - point.Length()), 2.2f);

    /// <summary>
    /// Both soft edges lie within the bounds, so these must be more than .03 apart for the band to
    /// become full: from .935 to .995, it is full between .95 and .98.
    /// </summary>
    private static float Band(Vector2 point, float inner, float outer) =>
        Maths.Smooth(inner, inner + .015f, point.Length()) * Maths.Smooth(outer, outer - .015f, point.Length());

    /// <summary>Returns the place in one of the petals around a rim, from -1 to 1.</summary>
    private static float PetalAt(Vector2 point)
    {
        const int PETALS = 18;
        // Floor also rounds negative turns down, so the share stays from 0 to 1 in the lower half,
        // and callers can take the root of 1 - x * x. At (1, 0) the result is -1, a notch between
        // petals; 10 degrees further it is 0, the middle of one.
        float turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * PETALS;
        return 2 * (turn - MathF.Floor(turn)) - 1;
    }

    /// <summary>A firm rim around a faint fill.</summary>
    private static float Rim(Vector2 point, float inner, float outer) =>
        (.05f + .75f * Maths.Smooth(inner - .008f, inner + .008f, point.Length())) * Maths.Smooth(outer + .008f, outer - .008f, point.Length());

    /// <summary>
    /// A thin ring with soft dark edges, so that it shows on every ground, around a fill that is clear inside. Who stands there throws a soft
    /// shadow on the middle, which stays where it is when they jump.
    /// </summary>
    private static Color RingWithShadow(Vector2 point)
    {
        float away = point.Length();
        var fill = new Color(1, 1, 1, (.05f + .42f * MathF.Pow(away, 4)) * Maths.Smooth(.9f, .86f, away));
        // From here on, each step paints over the one before, so the order counts: shadow, dark
        // band, white ring.
        var ground = Color.Lerp(fill, new Color(.3f, .08f, .06f, .55f), Maths.Smooth(.56f, .06f, away));
        ground = Color.Lerp(ground, new Color(0, .05f, .1f, .4f), Band(point, .79f, .995f));
        // Narrower than the dark band on both sides, which leaves its inner and outer edge in
        // view.
        return Color.Lerp(ground, Color.White, Band(point, .84f, .955f));
    }

    /// <summary>Each leaf leans outwards.</summary>
    private static Color Laurel(Vector2 point)
    {
        const float MIDDLE = .89f, LEAN = .04f, HALF_WIDTH = .066f;
        // Along a leaf, its middle line moves from a radius of .85 to .93, and the root narrows it
        // to a point at both ends.
        float along = PetalAt(point), away = MathF.Abs(point.Length() - MIDDLE - LEAN * along) - HALF_WIDTH * MathF.Sqrt(1 - along * along);
        return Color.Lerp(new Color(.12f, .06f, 0, .6f * Maths.Smooth(.04f, .01f, away)), Color.White, Maths.Smooth(.01f, -.02f, away));
    }

    /// <summary>Drawn like the rings under units.</summary>
    private static Color Corners(Vector2 point)
    {
        const float ROUNDING = .24f;
        Vector2 beyond = Vector2.Max(Vector2.Abs(point) - new Vector2(1 - ROUNDING), Vector2.Zero);
        // Runs from 0 inside to 1 on the outline of a rounded square, on straight sides and around
        // corners alike. At (.9, .5) only X is beyond .76, by .14, which gives .58, the middle of
        // the line.
        float rim = beyond == Vector2.Zero ? 0 : beyond.Length() / ROUNDING, gap = DistanceToAxes(point);
        // The edge reaches further than the line in all three bounds, so that dark shows inside,
        // outside and at the ends.
        float line = Line(.22f, .86f, .36f), edge = Line(.09f, 1, .31f);
        return Color.Lerp(new Color(0, .05f, .1f, .5f * edge), Color.White, line);

        float Line(float inner, float outer, float from) =>
            Maths.Smooth(inner - .08f, inner + .08f, rim) * Maths.Smooth(outer, outer - .14f, rim) * Maths.Smooth(from - .02f, from + .02f, gap);
    }

    /// <summary>Drawn like the rings under units.</summary>
    private static Color Chevron(Vector2 point)
    {
        const float TIP = .3f, SLANT = .8f, HALF_WIDTH = .36f;
        // The distance is measured upwards from two slanting arms that meet at the tip. It also
        // grows sideways from HALF_WIDTH, so the white goes on beyond that and fades between .61
        // and .69.
        float across = MathF.Abs(point.X), away = MathF.Max(MathF.Abs(point.Y - TIP + SLANT * across), across - HALF_WIDTH);
        return Color.Lerp(new Color(0, .05f, .1f, .55f * Maths.Smooth(.46f, .36f, away)), Color.White, Maths.Smooth(.33f, .25f, away));
    }

    /// <summary>
    /// Small in a cross along both axes: Brackets and Corners leave their gaps there, while Plus
    /// draws only that.
    /// </summary>
    private static float DistanceToAxes(Vector2 point) => MathF.Min(MathF.Abs(point.X), MathF.Abs(point.Y));

    /// <summary>Soot that was blown outwards. It has no clear edge: several that overlap would look like panes of glass.</summary>
    private static float Scorch(Vector2 point)
    {
        const int STREAKS = 9;
        // Even corners are the tips of the streaks, .7 to 1 long, and odd ones the notches between
        // them at .55. The share is 1 on this outline, where the soot ends.
        float share = point.Length() / Outline(point, STREAKS * 2, static i => i % 2 == 0 ? float.Lerp(.7f, 1, ModelMaths.Chance(i, 8)) : .55f);
        return Maths.Smooth(1, .1f, share);
    }

    /// <summary>The radius, towards a point, of an outline of straight edges.</summary>
    /// <param name="cornerRadius">By the number of the corner.</param>
    internal static float Outline(Vector2 point, int corners, Func<int, float> cornerRadius)
    {
        // Adding 1 keeps the turn positive, so that the cast and the remainder find the right
        // corner. With 18 corners, (0, -1) gives .75 * 18 = 13.5: halfway from corner 13 to 14.
        float turn = (MathF.Atan2(point.Y, point.X) / MathF.Tau + 1) * corners, share = turn - MathF.Floor(turn), edge = MathF.Tau / corners;
        float from = cornerRadius((int)turn % corners), to = cornerRadius(((int)turn + 1) % corners);
        // Where the ray meets the straight line between both corners, by the sines of the angles
        // to them. A share of 0 gives the first radius and 1 the second; between two equal ones,
        // the middle lies nearer, at .985 for radii of 1 and 18 corners. It needs positive radii
        // and at least three corners.
        return from * to * MathF.Sin(edge) / (from * MathF.Sin(share * edge) + to * MathF.Sin((1 - share) * edge));
    }

    private static void Create()
    {
        AreaPaint.Prepare();
        // Must be set before the loop, whose workers read it from the field.
        s_Paint = new StampSheet(WIDTH, HEIGHT, "Effects");
        // Styles are painted at the same time, which needs squares that do not overlap and
        // painters that keep no state. A new style without a square in PlaceOf would be painted
        // over Glow. The loop returns only when all are done.
        Parallel.ForEach(
            Enum.GetValues<EffectStyle>()
                .Where(static style => !NeedsSorting(style) && style != EffectStyle.Spray && !AreaPaint.Has(style)),
            static style => s_Paint.Paint(PlaceOf(style), point => ColorOf(style, point)));
        s_Smoke = new Material("Effect/Smoke");
        s_Smoke.SetTexture("_MainTex", SmokePaint.Paint());
        s_Fire = new Material("Effect/Fire");
        s_Fire.SetTexture("_MainTex", FirePaint.Paint());
        s_Blast = LoadMoments("Blast");
        s_Earth = LoadMoments("Earth");
    }

    /// <summary>Programs without content show plain squares.</summary>
    /// <param name="name">Of both the shader and the texture.</param>
    private static Material LoadMoments(string name)
    {
        var material = new Material("Effect/" + name);
        // Note the folders: the shader is in Effect, but the texture in Effects. Without a
        // texture, the material is still returned, so the fields that Get reads are set in any
        // case.
        if (Resources.Load<Texture>("Effects/" + name) is { } pictures)
        {
            pictures.Filter = TextureFilter.Linear;
            material.SetTexture("_MainTex", pictures);
        }

        return material;
    }
}
