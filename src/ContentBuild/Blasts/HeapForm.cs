namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// Fire of something that bursts on the ground: a low, uneven heap of billows around a bright heart, out of which small licks and burning pieces fly. The
/// billows drift apart, cool to smoke and wear away into wisps.
/// </summary>
/// <param name="Lumps">The number of large billows side by side.</param>
internal sealed record HeapForm(int Seed, int Lumps) : IPlayedForm
{
    /// <summary>Where it stands, and how far from the middle the outermost billows are in the end.</summary>
    private const float GROUND = -.62f, WIDE = .62f;

    /// <summary>The radii of the outermost billows and of the middle one.</summary>
    private const float SMALL = .2f, LARGE = .33f;

    /// <summary>How much higher than the outermost ones the middle one sits, and how far all rise.</summary>
    private const float PILED = .36f, RISE = .3f;

    /// <summary>The bulges of a billow and the smaller ones on each, with their sizes and the distance from its middle, in radii.</summary>
    private const int BULGES = 8, CURLS = 3;
    private const float BULGE = .5f, CURL = .46f, SEAT = .8f;

    /// <summary>The number of licks, which tear off and fly out as burning pieces, and how far from upwards they do, in radians.</summary>
    private const int LICKS = 6;
    private const float ASIDE = 1.35f;

    /// <summary>When the billows begin to shrink and to wear away, and what is left of their size in the end.</summary>
    private const float WEARS = .42f, LEFT = .62f;

    /// <summary>How high above the ground the hottest place is, how hot that is, and how steeply it gets colder from there.</summary>
    private const float HEART = .3f, HOTTEST = 1.06f, COOLS = 1.05f;

    /// <summary>How much hotter some billows are than others.</summary>
    private const float UNEVEN = .2f;

    /// <summary>Smoke is colder, and glows in its creases: how much more than the light, which the shader takes for heat, and the light that is neither.</summary>
    private const float COLDER = .3f, GLOW = 2.4f, MIDDLING = .62f;

    /// <summary>Keeps the pieces within the picture.</summary>
    private const float MARGIN = 1.16f;

    /// <summary>Returns how deep a point lies in the fire, how light it is, and how hot.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < BlastForm.MOMENTS; moment++)
        {
            float time = moment / (BlastForm.MOMENTS - 1f);
            var heart = new Vector2(0, GROUND + HEART + RISE * time);
            Billows billows = At(time);
            yield return seen =>
            {
                Vector2 point = seen * MARGIN;
                (float light, float depth, float warmth) = billows.At(point, new Vector3(point.X * .6f, (point.Y - heart.Y) * .6f, .8f));
                float away = Vector2.Distance(point * new Vector2(.85f, 1), heart), smoke = Maths.Smooth(.32f, .5f, time + .2f * (away - .3f) - .1f * warmth);
                float heat = HOTTEST + UNEVEN * warmth - COOLS * away - smoke * (COLDER + GLOW * (light - MIDDLING));
                return new Vector3(Wear(depth, point, time), light, heat);
            };
        }
    }

    /// <summary>Returns the depth that is left. Wisps are longer than high, as wind draws them out.</summary>
    private float Wear(float depth, Vector2 point, float time)
    {
        float worn = Maths.Clamp01((time - WEARS) / (1 - WEARS));
        Vector2 drawn = point * new Vector2(.8f, 1.5f);
        return depth - worn * .34f * Billows.WispAt(drawn, .5f, .6f, Seed) - MathF.Pow(worn, 6);
    }

    private Billows At(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .035f, crease: .13f);
        for (int i = 0; i < Lumps; i++)
            AddLump(billows, time, i);
        for (int i = 0; i < LICKS; i++)
            AddLick(billows, time, i);
        return billows;
    }

    private void AddLump(Billows billows, float time, int lump)
    {
        float across = (lump + .5f + .5f * (Chance(lump, 0) - .5f)) * 2 / Lumps - 1, outer = MathF.Abs(across), flown = Flown(time);
        float radius = float.Lerp(LARGE, SMALL, outer) * float.Lerp(.8f, 1.15f, Chance(lump, 1)) * float.Lerp(.8f, 1, flown);
        radius *= float.Lerp(1, LEFT, Maths.Smooth(WEARS * .6f, 1, time));
        float height = GROUND + .7f * radius + PILED * (1 - outer) * Chance(lump, 2) * flown + RISE * time * float.Lerp(.5f, 1.3f, Chance(lump, 3));
        var middle = new Vector3(across * WIDE * float.Lerp(.5f, 1.1f, flown), height, .3f * Chance(lump, 4));
        billows.Add(middle, radius * .86f);
        for (int i = 0; i < BULGES; i++)
        {
            Vector3 way = Billows.WayOf(i, BULGES, lump + time);
            float size = radius * BULGE * float.Lerp(.75f, 1.2f, Chance(lump * 16 + i, 5));
            Vector3 bulge = middle + way * (radius * SEAT);
            float warmth = Chance(lump * 16 + i, 7) * 2 - 1;
            billows.Add(bulge, size, warmth);
            for (int j = 0; j < CURLS; j++)
            {
                Vector3 curl = bulge + Vector3.Normalize(way + Billows.WayOf(j, CURLS, i)) * (size * .8f);
                billows.Add(curl, size * CURL * float.Lerp(.8f, 1.2f, Chance(i * CURLS + j, 6)), warmth);
            }
        }
    }

    /// <summary>It is thick where it left the heap, and burns out from there.</summary>
    private void AddLick(Billows billows, float time, int lick)
    {
        const int BALLS = 7;
        float turn = ((lick + Chance(lick, 10)) * 2 / LICKS - 1) * ASIDE, left = Maths.Smooth(.46f, .26f, time);
        float far = float.Lerp(.75f, 1.1f, Chance(lick, 11)) * Flown(time), length = float.Lerp(.2f, .34f, Chance(lick, 12));
        Vector2 way = new(MathF.Sin(turn), MathF.Cos(turn));
        for (int i = 0; i < BALLS && left > .1f; i++)
        {
            float along = i / (BALLS - 1f), radius = float.Lerp(.1f, .035f, along) * left;
            billows.Add(new Vector3(way * new Vector2(.95f, 1.15f) * (far - length * along) + new Vector2(0, GROUND + .25f), 0), radius);
        }
    }

    /// <summary>How far all has flown, as a share of its way.</summary>
    private static float Flown(float time) => 1 - MathF.Pow(1 - MathF.Min(time * 1.5f, 1), 3);

    private float Chance(int index, int what) => ModelMaths.Chance(index * 9 + what, Seed * 53);
}
