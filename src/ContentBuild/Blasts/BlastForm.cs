namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// A fireball of a few large lobes that have grown into each other. Each rolls like the ring of smoke of a mushroom cloud: bulges come out of the middle,
/// pass over its front and vanish behind its rim. The lobes fly apart, and each ends as a puff of smoke. It is painted in strong light and dark: bright in
/// the middle, orange on what is lit, red-brown in the creases, and sooty at its ragged rim.
/// </summary>
/// <param name="Lobes">The number around the middle.</param>
/// <param name="Reach">How far they fly to the sides and upwards, as a share of the half picture. Those that fly downwards get half as far.</param>
/// <param name="Size">The radius of a lobe.</param>
internal sealed record BlastForm(int Seed, int Lobes, Vector2 Reach, float Size)
{
    /// <summary>The number of pictures of each blast.</summary>
    public const int MOMENTS = 16;

    /// <summary>The bulges of each lobe, their size and their distance from its middle in radii, and how far they roll, in radians.</summary>
    private const int BULGES = 8;
    private const float BULGE = .48f, SEAT = .8f, ROLL = 2.8f;

    /// <summary>The number of pointed flames that shoot out at first.</summary>
    private const int JETS = 5;

    /// <summary>When the middle is gone, as a share of its time, and what is left of the lobes at the end.</summary>
    private const float OPEN = 1.02f, LEFT = .79f;

    /// <summary>How far the whole rises.</summary>
    private const float RISE = .24f;

    /// <summary>Where it bursts, below the middle of the picture.</summary>
    private const float BASE = -.2f;

    /// <summary>How much the form of the whole counts against that of each bulge.</summary>
    private const float WHOLE = .35f;

    /// <summary>How much hotter than in the shade it is in the light, in the middle, there when it bursts, and at the rim.</summary>
    private const float LIT = .62f, CORE = .2f, BURST = .3f, SOOT = -.34f;

    /// <summary>How much less soot there is at the rim where light falls on it: all around, it would look like a drawn line.</summary>
    private const float WARM = .65f;

    /// <summary>How far eddies move a point, how many there are, and how fine the first one is and each further one more.</summary>
    private const float CURL = .26f, COARSE = 5, FINER = 2.6f;
    private const int EDDIES = 7;

    /// <summary>Returns the moments as functions of a point, from (-1, -1) to (1, 1): how deep it lies in the fire, how light it is, and how hot.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < MOMENTS; moment++)
        {
            float time = moment / (MOMENTS - 1f);
            Billows billows = At(time);
            yield return point => Paint(Curl(point, time), time, billows);
        }
    }

    private static Vector3 Paint(Vector2 point, float time, Billows billows)
    {
        var outwards = new Vector3(point, MathF.Sqrt(1 - MathF.Min(point.LengthSquared(), 1)));
        (float light, float depth, _) = billows.At(point, outwards * WHOLE);
        float core = Maths.Smooth(.8f - .2f * time, .05f, Vector2.Distance(point, new Vector2(0, BASE + RISE * time)));
        float lit = Maths.Smooth(.3f, .92f, light), rim = Maths.Smooth(.55f, .2f, depth) * (1 - WARM * lit);
        return new Vector3(depth, light, LIT * lit + (CORE + BURST * Maths.Smooth(.18f, 0, time)) * core + SOOT * rim);
    }

    /// <summary>Moves a point in eddies, so that round bulges become tongues.</summary>
    private Vector2 Curl(Vector2 point, float time)
    {
        for (int i = 0; i < EDDIES; i++)
        {
            float frequency = COARSE + FINER * i;
            (float up, float right) = MathF.SinCos(MathF.Tau * Chance(i, 13));
            float wave = MathF.Sin(frequency * (point.X * right + point.Y * up) + MathF.Tau * Chance(i, 14) - 2 * time);
            point += new Vector2(-up, right) * (CURL / frequency * wave);
        }

        return point;
    }

    /// <param name="time">From 0 to 1.</param>
    private Billows At(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .03f, crease: .26f);
        float flown = 1 - MathF.Pow(1 - time, 2.6f), grown = float.Lerp(.62f, 1, flown);
        var middle = new Vector3(0, BASE + RISE * time, 0);
        AddLobe(billows, middle, Vector3.UnitY, Size * 1.35f * grown * Maths.Smooth(OPEN, .35f, time), time, Lobes);
        for (int i = 0; i < Lobes; i++)
        {
            float turn = (i + .5f + .5f * (Chance(i, 0) - .5f)) * MathF.Tau / Lobes, far = float.Lerp(.8f, 1, Chance(i, 1));
            Vector3 way = new(MathF.Sin(turn), MathF.Cos(turn), 0);
            Vector2 reach = Reach * new Vector2(way.X, way.Y > 0 ? way.Y : way.Y * .5f) * far;
            float size = Size * (float.Lerp(.8f, 1.1f, Chance(i, 2)) + .12f * way.Y);
            Vector3 place = middle + new Vector3(reach * float.Lerp(.25f, 1, flown), .3f * (Chance(i, 3) - .3f));
            AddLobe(billows, place, way, size * grown * float.Lerp(1, LEFT, time * time), time, i);
        }

        for (int i = 0; i < JETS; i++)
            AddJet(billows, middle, time, i);
        return billows;
    }

    /// <summary>Fire that shoots out ahead of the lobes, pointed and bent, and burns out from its root.</summary>
    private void AddJet(Billows billows, Vector3 middle, float time, int jet)
    {
        const int BALLS = 12;
        float turn = (jet + .8f * Chance(jet, 10)) * MathF.Tau / JETS, bend = 1.4f * (Chance(jet, 11) - .5f);
        float length = float.Lerp(.6f, .85f, Chance(jet, 12)) * (1 - MathF.Pow(1 - MathF.Min(time * 3, 1), 3));
        for (int i = 0; i < BALLS; i++)
        {
            float along = (i + 1f) / BALLS, at = turn + bend * along * along, left = Maths.Smooth(.2f + .14f * along, .08f + .1f * along, time);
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
            billows.Add(middle + Vector3.Normalize(seat) * (radius * SEAT), radius * BULGE * float.Lerp(.5f, 1.3f, Chance(lobe * 16 + i, 8)));
        }
    }

    private float Chance(int index, int what) => ModelMaths.Chance(index * 9 + what, Seed * 53);
}
