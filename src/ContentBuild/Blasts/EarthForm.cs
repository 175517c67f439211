namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// Earth that a shell throws up: separate clods spread like a fountain out of a rounded cloud of dust, and fall back, while that swells and wears away.
/// </summary>
internal sealed record EarthForm(int Seed) : IPlayedForm
{
    private const int CLODS = 34;

    /// <summary>
    /// How far from upwards they fly, in radians, how far those in the middle and the outermost ones get, in halves of the picture, and how far they fall.
    /// </summary>
    private const float SPREAD = 1.2f, HIGH = 1.75f, LOW = 1.05f, FALL = .62f;

    /// <summary>The radii of the clods. Large ones don't fly as far.</summary>
    private const float SMALL = .031f, LARGE = .07f;

    /// <summary>The large balls of the cloud around its middle one, the smaller ones on each, and the radius of the whole at the end.</summary>
    private const int LOBES = 7, BULGES = 10;
    private const float CLOUD = .64f;

    /// <summary>How much the form of the whole cloud counts for its light, against that of each ball.</summary>
    private const float ROUND = .5f;

    /// <summary>When the cloud begins to wear away.</summary>
    private const float WEARS = .3f;

    /// <summary>The depth at the outline of a clod, above that of the cloud.</summary>
    private const float EDGE = .11f;

    /// <summary>Keeps the foot and the clods within the picture.</summary>
    private const float MARGIN = 1.16f;

    private static readonly Vector2 s_Foot = new(0, -.78f);

    /// <summary>Turns all of the cloud towards the sun a little, or most of it would lie in its own shade.</summary>
    private static readonly Vector2 s_Lit = new(-.15f, .3f);

    /// <summary>Returns how deep a point lies in the earth, how light it is, and whether it is a clod.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < BlastForm.MOMENTS; moment++)
        {
            float time = moment / (BlastForm.MOMENTS - 1f), size = CLOUD * Swollen(time);
            Billows cloud = CloudAt(time);
            FacetedPuff[] clods = [.. Enumerable.Range(0, CLODS).Select(i => ClodAt(time, i))];
            yield return seen =>
            {
                Vector2 point = seen * MARGIN, away = (point - s_Foot - new Vector2(0, size * .6f)) / size + s_Lit;
                (float light, float depth, _) = cloud.At(point, ROUND * new Vector3(away, MathF.Sqrt(1 - MathF.Min(away.LengthSquared(), .96f))));
                Vector3 clod = clods.Select(clod => clod.LookAt(point)).MaxBy(static clod => clod.X);
                float solid = Maths.Smooth(EDGE, EDGE + .07f, clod.X);
                return new Vector3(MathF.Max(Wear(depth, point, time), clod.X - EDGE), float.Lerp(light, clod.Y, solid), solid);
            };
        }
    }

    private FacetedPuff ClodAt(float time, int clod)
    {
        float lean = (clod * 11 % CLODS + Chance(clod, 0)) * 2 / CLODS - 1, size = MathF.Pow(Chance(clod, 1), 1.6f), flown = 1 - MathF.Pow(1 - time, 3.4f);
        (float aside, float up) = MathF.SinCos(lean * SPREAD);
        float far = float.Lerp(HIGH, LOW, MathF.Abs(lean)) * float.Lerp(.42f, 1, MathF.Sqrt(Chance(clod, 2))) * float.Lerp(1, .8f, size);
        Vector2 way = new(aside, up), place = s_Foot + way * (far * flown) - new Vector2(0, FALL * time * time);
        float radius = float.Lerp(SMALL, LARGE, size) * Maths.Smooth(s_Foot.Y - .08f, s_Foot.Y + .04f, place.Y) * float.Lerp(1, .7f, time);
        return new FacetedPuff(place, radius, 0, way, 0, Seed * 97 + clod);
    }

    private Billows CloudAt(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .025f, crease: .12f);
        float size = CLOUD * Swollen(time);
        AddLobe(billows, new Vector3(s_Foot + new Vector2(0, size * .46f), .1f * size), size * .5f, time, LOBES);
        for (int i = 0; i < LOBES; i++)
        {
            float lean = ((i + .5f + .5f * (Chance(i, 10) - .5f)) * 2 / LOBES - 1) * 1.5f;
            Vector2 seat = new(MathF.Sin(lean) * .9f, .32f + MathF.Cos(lean) * float.Lerp(.62f, .95f, Chance(i, 12)));
            AddLobe(billows, new Vector3(s_Foot + seat * size, .2f * size * Chance(i, 13)), size * float.Lerp(.36f, .5f, Chance(i, 11)), time, i);
        }

        return billows;
    }

    private void AddLobe(Billows billows, Vector3 middle, float radius, float time, int lobe)
    {
        billows.Add(middle, radius * .9f);
        for (int i = 0; i < BULGES; i++)
        {
            Vector3 way = Billows.WayOf(i, BULGES, lobe + time);
            billows.Add(middle + way * (radius * .82f), radius * float.Lerp(.32f, .52f, Chance(lobe * BULGES + i, 14)));
        }
    }

    /// <summary>Returns the depth that is left of the cloud. It tears into wisps.</summary>
    private float Wear(float depth, Vector2 point, float time)
    {
        float worn = Maths.Clamp01((time - WEARS) / (1 - WEARS)), wisps = Billows.WispAt(point, .5f, .6f, Seed);
        return depth - worn * (.2f + .7f * wisps);
    }

    /// <summary>The size of the cloud as a share of that at the end.</summary>
    private static float Swollen(float time) => float.Lerp(.5f, 1, 1 - MathF.Pow(1 - time, 3));

    private float Chance(int index, int what) => ModelMaths.Chance(index * 15 + what, Seed * 53);
}
