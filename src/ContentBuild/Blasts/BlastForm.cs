namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// A fireball of a few large lobes that have grown into each other. Each rolls like the ring of smoke of a mushroom cloud: bulges come out of the middle,
/// pass over its front and vanish behind its rim. Then the fire shrinks, from its middle outwards, and breaks into a few faceted puffs, which fly on, swell
/// and wear away one after another.
/// </summary>
/// <param name="Lobes">The number around the middle.</param>
/// <param name="Reach">How far they fly to the sides and upwards, as a share of the half picture. Those that fly downwards get half as far.</param>
/// <param name="Size">The radius of a lobe.</param>
internal sealed record BlastForm(int Seed, int Lobes, Vector2 Reach, float Size) : IPlayedForm
{
    /// <summary>The number of pictures of each blast.</summary>
    public const int MOMENTS = 16;

    /// <summary>The share of the moments that shows the fire and its end, and the time that this takes.</summary>
    private const float CLOSE = .7f, CLOSE_TIME = .5f;

    /// <summary>The bulges of each lobe, their size and their distance from its middle in radii, and how far they roll, in radians.</summary>
    private const int BULGES = 8;
    private const float BULGE = .46f, SEAT = .74f, ROLL = 2.8f;

    /// <summary>The smaller bulges on each.</summary>
    private const int CURLS = 4;

    /// <summary>The number of pointed flames that shoot out at first.</summary>
    private const int JETS = 5;

    /// <summary>The number of burning pieces that fly ahead of the lobes, how far ahead, in their radii, and how far from upwards, in radians.</summary>
    private const int PIECES = 5;
    private const float AHEAD = .9f, SPREAD = 1.7f;

    /// <summary>When the middle of the fire is gone, and the first and the last lobe, as shares of its time.</summary>
    private const float OPEN = .35f, FIRST = .42f, LAST = .5f;

    /// <summary>When the fire begins to shrink.</summary>
    private const float BREAKS = .24f;

    /// <summary>The number of puffs, and the radii of the smallest and the largest.</summary>
    private const int PUFFS = 6;
    private const float SMALL = .1f, LARGE = .18f;

    /// <summary>When they begin to wear away, and how much they have swollen at the end.</summary>
    private const float WEARS = .34f, SWELLS = 1.3f;

    /// <summary>How much farther than the lobes they fly, and how far from upwards, in radians.</summary>
    private const float BEYOND = .22f, ASIDE = 2.3f;

    /// <summary>How far the whole rises.</summary>
    private const float RISE = .24f;

    /// <summary>Where it bursts, below the middle of the picture.</summary>
    private const float BASE = -.2f;

    /// <summary>How far its hottest place lies above where it bursts, and how steeply it gets colder from there to the outermost lobes.</summary>
    private const float HEART = .08f, COOLS = 1.25f;

    /// <summary>Keeps the outermost bulges within the picture.</summary>
    private const float MARGIN = 1.16f;

    /// <summary>Returns the moments as functions of a point, from (-1, -1) to (1, 1): how deep it lies in the fire, how light it is, and how hot.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < MOMENTS; moment++)
        {
            float time = TimeOf(moment), reach = float.Lerp(.5f, 1, Flown(time));
            Billows billows = At(time);
            FacetedPuff[] puffs = [.. Enumerable.Range(0, PUFFS).Select(i => PuffAt(time, i))];
            var heart = new Vector2(0, BASE + RISE * time + HEART);
            yield return seen =>
            {
                Vector2 point = seen * MARGIN;
                (float light, float depth, _) = billows.At(point, new Vector3(point, MathF.Sqrt(1 - MathF.Min(point.LengthSquared(), 1))));
                var fire = new Vector3(depth, light, COOLS * (1 - Vector2.Distance(point, heart) / reach));
                return puffs.Select(puff => puff.LookAt(point)).Aggregate(fire, static (most, puff) => puff.X > most.X ? puff : most);
            };
        }
    }

    /// <summary>A puff comes out of the shrinking fire, flies on, mostly upwards, swells and wears away. Large ones last longest.</summary>
    private FacetedPuff PuffAt(float time, int puff)
    {
        float turn = ((puff + .5f + .6f * (Chance(puff, 20) - .5f)) * 2 / PUFFS - 1) * ASIDE;
        Vector2 way = new(MathF.Sin(turn), MathF.Cos(turn)), reach = (Reach + new Vector2(BEYOND)) * new Vector2(way.X, way.Y > 0 ? way.Y : way.Y * .5f);
        float flown = float.Lerp(.45f, 1, Flown(time)) * float.Lerp(.72f, 1, Chance(puff, 23));

        float size = (puff * 5 % PUFFS + Chance(puff, 21)) / PUFFS, worn = Maths.Clamp01((time - WEARS) / (float.Lerp(.8f, .98f, size) - WEARS));
        float radius = float.Lerp(SMALL, LARGE, size) * Maths.Smooth(.2f, .36f, time) * float.Lerp(1, SWELLS, worn);
        return new FacetedPuff(
            new Vector2(0, BASE + RISE * time) + reach * flown, radius, float.Lerp(.24f, .5f, Chance(puff, 22)), way, worn, Seed * 7 + puff);
    }

    /// <summary>Moments are closest while the fire breaks. The shader has the inverse.</summary>
    private static float TimeOf(int moment)
    {
        float share = moment / (MOMENTS - 1f);
        return share < CLOSE ? share * CLOSE_TIME / CLOSE : float.Lerp(CLOSE_TIME, 1, (share - CLOSE) / (1 - CLOSE));
    }

    /// <summary>How far the lobes have flown, as a share of their way.</summary>
    private static float Flown(float time) => 1 - MathF.Pow(1 - time, 2.6f);

    /// <summary>What is left of a part of the fire. It shrinks evenly, as moments are blended.</summary>
    private static float LeftAt(float time, float end) => Maths.Clamp01((end - time) / (end - BREAKS));

    /// <param name="time">From 0 to 1.</param>
    private Billows At(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .045f, crease: .09f);
        float flown = Flown(time), grown = float.Lerp(.62f, 1, flown);
        var middle = new Vector3(0, BASE + RISE * time, 0);
        AddLobe(billows, middle, Vector3.UnitY, Size * 1.35f * grown * LeftAt(time, OPEN), time, Lobes);
        for (int i = 0; i < Lobes; i++)
        {
            float turn = (i + .5f + .5f * (Chance(i, 0) - .5f)) * MathF.Tau / Lobes, far = float.Lerp(.8f, 1, Chance(i, 1));
            Vector3 way = new(MathF.Sin(turn), MathF.Cos(turn), 0);
            Vector2 reach = Reach * new Vector2(way.X, way.Y > 0 ? way.Y : way.Y * .5f) * far;
            float size = Size * (float.Lerp(.8f, 1.1f, Chance(i, 2)) + .12f * way.Y);
            Vector3 place = middle + new Vector3(reach * float.Lerp(.5f, 1, flown), .3f * (Chance(i, 3) - .3f));
            AddLobe(billows, place, way, size * grown * LeftAt(time, float.Lerp(FIRST, LAST, Chance(i, 4))), time, i);
        }

        for (int i = 0; i < JETS; i++)
            AddJet(billows, middle, time, i);
        for (int i = 0; i < PIECES; i++)
            AddPiece(billows, middle, time, i);
        return billows;
    }

    /// <summary>A burning piece before its short tail, which tapers towards where it comes from.</summary>
    private void AddPiece(Billows billows, Vector3 middle, float time, int piece)
    {
        const int BALLS = 6;
        const float TAIL = .26f;
        float turn = ((piece + Chance(piece, 30)) * 2 / PIECES - 1) * SPREAD * MathF.Min(Reach.X / Reach.Y, 1);
        float flown = float.Lerp(.86f, 1, Chance(piece, 31)) * Flown(MathF.Min(time * 2.2f, 1));
        Vector2 way = new(MathF.Sin(turn), MathF.Cos(turn)), place = (Reach + new Vector2(Size * AHEAD)) * way * flown;
        float radius = float.Lerp(.09f, .12f, Chance(piece, 32)) * Maths.Smooth(.5f, .3f, time);
        for (int i = 0; i < BALLS && radius > .01f; i++)
            billows.Add(middle + new Vector3(place - way * (TAIL * i / BALLS), 0), radius * (1 - .5f * i / BALLS));
    }

    /// <summary>Fire that shoots out ahead of the lobes, pointed and bent, and burns out from its root.</summary>
    private void AddJet(Billows billows, Vector3 middle, float time, int jet)
    {
        const int BALLS = 12;
        float turn = (jet + .8f * Chance(jet, 10)) * MathF.Tau / JETS, bend = 1.4f * (Chance(jet, 11) - .5f);
        float length = float.Lerp(.6f, .85f, Chance(jet, 12)) * (1 - MathF.Pow(1 - MathF.Min(time * 3, 1), 3));
        for (int i = 0; i < BALLS; i++)
        {
            float along = (i + 1f) / BALLS, at = turn + bend * along * along, left = Maths.Smooth(.1f + .08f * along, .03f + .05f * along, time);
            Vector2 way = new Vector2(MathF.Sin(at), MathF.Cos(at)) * (Reach + new Vector2(Size * 1.1f)) * length * along;
            float radius = Size * (.8f - .6f * along) * left;
            if (radius > .01f)
                billows.Add(middle + new Vector3(way.X, way.Y > 0 ? way.Y : way.Y * .7f, .1f), radius);
        }
    }

    private void AddLobe(Billows billows, Vector3 middle, Vector3 way, float radius, float time, int lobe)
    {
        if (radius < .01f)
            return;
        billows.Add(middle, radius * .9f);
        Vector3 aside = Vector3.Cross(way, Vector3.UnitZ);
        for (int i = 0; i < BULGES; i++)
        {
            float rolled = (i + .5f * Chance(lobe * 16 + i, 6)) * MathF.Tau / BULGES + ROLL * MathF.Sqrt(time);
            (float front, float back) = MathF.SinCos(rolled);
            Vector3 seat = way * -back + Vector3.UnitZ * front + aside * (1.7f * Chance(lobe * 16 + i, 7) - .85f);
            Vector3 bulge = middle + Vector3.Normalize(seat) * (radius * SEAT);
            float size = radius * BULGE * float.Lerp(.8f, 1.15f, Chance(lobe * 16 + i, 8));
            billows.Add(bulge, size);
            AddCurls(billows, middle, bulge, size, time, lobe * 16 + i);
        }
    }

    /// <summary>Smaller bulges on a large one, which keep a fireball from looking like a balloon.</summary>
    private void AddCurls(Billows billows, Vector3 middle, Vector3 bulge, float size, float time, int index)
    {
        Vector3 outwards = Vector3.Normalize(bulge - middle), aside = Vector3.Normalize(Vector3.Cross(outwards, new Vector3(.31f, .2f, .93f)));
        Vector3 up = Vector3.Cross(outwards, aside);
        float left = LeftAt(time, OPEN);
        for (int i = 0; i < CURLS; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + Chance(index * CURLS + i, 15)) * MathF.Tau / CURLS + time);
            Vector3 way = Vector3.Normalize(outwards * .8f + aside * cos + up * sin);
            billows.Add(bulge + way * (size * .78f), size * left * float.Lerp(.32f, .5f, Chance(index * CURLS + i, 16)));
        }
    }

    private float Chance(int index, int what) => ModelMaths.Chance(index * 9 + what, Seed * 53);
}
