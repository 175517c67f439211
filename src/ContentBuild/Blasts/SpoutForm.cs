namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// Water that a shell throws up: jets fan out from one place, tear into ragged clumps, and fall back. Drops fly ahead of their tips.
/// </summary>
/// <param name="Jets">The number side by side.</param>
/// <param name="Spread">How far the outermost lean to the side, in radians.</param>
internal sealed record SpoutForm(int Seed, int Jets, float Spread) : IPlayedForm
{
    /// <summary>The clumps of a jet, from its foot to its tip, and the drops before that.</summary>
    private const int CLUMPS = 13, DROPS = 7;

    /// <summary>How far the middle jet and the outermost ones fly, in halves of the picture.</summary>
    private const float HIGH = 1.5f, LOW = .9f;

    /// <summary>How far all of it falls back.</summary>
    private const float FALL = .5f;

    /// <summary>How ragged it is at first and at the end.</summary>
    private const float FRAYED = .035f, TORN = .075f;

    /// <summary>Keeps the foot and the tips within the picture.</summary>
    private const float MARGIN = 1.16f;

    private static readonly Vector2 s_Foot = new(0, -.74f);

    /// <summary>Returns how deep a point lies in the water, how light it is, and how high above the foot.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < BlastForm.MOMENTS; moment++)
        {
            float time = moment / (BlastForm.MOMENTS - 1f);
            Billows billows = At(time);
            yield return seen =>
            {
                Vector2 point = Billows.Fray(seen * MARGIN, float.Lerp(FRAYED, TORN, time), Seed);
                (float light, float depth, _) = billows.At(point, new Vector3(point.X * .5f, .3f, .8f));
                return new Vector3(depth, light, (point.Y - s_Foot.Y) / HIGH);
            };
        }
    }

    private Billows At(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .03f, crease: .12f);
        for (int i = 0; i < Jets; i++)
            AddJet(billows, time, i);
        return billows;
    }

    private void AddJet(Billows billows, float time, int jet)
    {
        float lean = (jet + .5f + .7f * (Chance(jet, 0) - .5f)) * 2 / Jets - 1, flown = 1 - MathF.Pow(1 - time, 5);
        (float aside, float up) = MathF.SinCos(lean * Spread);
        Vector2 way = new Vector2(aside, up) * (float.Lerp(HIGH, LOW, MathF.Abs(lean)) * float.Lerp(.78f, 1, Chance(jet, 1)));
        for (int i = 0; i < CLUMPS + DROPS; i++)
        {
            bool isDrop = i >= CLUMPS;
            int clump = jet * (CLUMPS + DROPS) + i;
            float along = isDrop ? float.Lerp(.6f, 1.02f, Chance(clump, 2)) : (i + 1f) / CLUMPS;
            Vector2 drift = new Vector2(Chance(clump, 3) - .5f, Chance(clump, 4) - .5f) * ((isDrop ? .4f : .07f) * flown);
            Vector2 place = s_Foot + way * (along * flown) + drift - new Vector2(0, FALL * time * time * along);
            float radius = isDrop ? float.Lerp(.03f, .055f, Chance(clump, 5)) : SizeOf(clump, along, time);
            if (radius > .02f && place.Y > s_Foot.Y - .06f)
                billows.Add(new Vector3(place, .2f * Chance(clump, 6)), radius);
        }
    }

    /// <summary>Every other clump runs out, which tears the jet.</summary>
    private float SizeOf(int clump, float along, float time)
    {
        float left = Chance(clump, 7) < .5f ? Maths.Smooth(.75f, .3f, time) : 1 - .4f * time;
        return float.Lerp(.075f, .035f, along) * float.Lerp(.7f, 1.25f, Chance(clump, 8)) * left;
    }

    private float Chance(int index, int what) => ModelMaths.Chance(index * 9 + what, Seed * 53);
}
