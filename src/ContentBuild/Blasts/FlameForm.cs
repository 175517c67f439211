namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// Fire of something that burns rather than bursts: it rolls low over the ground around a bright heart, and a few thick tongues with round tips lick out of
/// it, tear off at their roots and leave a little smoke.
/// </summary>
/// <param name="Tongues">The number side by side.</param>
internal sealed record FlameForm(int Seed, int Tongues) : IPlayedForm
{
    /// <summary>The balls of a tongue, from its root to its tip.</summary>
    private const int BALLS = 20;

    /// <summary>How far from the middle the outermost roots are, and how far they lean outwards, in radians.</summary>
    private const float WIDE = .66f, LEAN = .5f;

    /// <summary>The lengths of the outermost tongues and of the longest one, and that of every second one as a share, which leaves gaps.</summary>
    private const float SHORT = .6f, LONG = 1.3f, SECOND = .5f;

    /// <summary>When roots and tips have burnt out.</summary>
    private const float ROOT_ENDS = .62f, TIP_ENDS = .84f;

    /// <summary>Where along a tongue its tip tears off.</summary>
    private const float NECK = .6f;

    /// <summary>How much hotter it gets with time, as the shader cools it like a fireball.</summary>
    private const float LASTS = 2.5f;

    /// <summary>How ragged the fire is.</summary>
    private const float FRAYED = .02f;

    /// <summary>How high above the ground its hottest place is, and how steeply it gets colder from there.</summary>
    private const float HEART = .24f, COOLS = 1.1f;

    /// <summary>The light and shade of its relief, as a share of that of smoke.</summary>
    private const float RELIEF = .85f;

    /// <summary>The depth at the outline, which the shader knows as well.</summary>
    private const float EDGE = .16f;

    private const int PUFFS = 3;

    /// <summary>Keeps the tips within the picture.</summary>
    private const float MARGIN = 1.16f;

    /// <summary>Where the fire lies.</summary>
    private const float GROUND = -.6f;

    /// <summary>Returns how deep a point lies in the fire, how light it is, and how hot.</summary>
    public IEnumerable<Func<Vector2, Vector3>> Play()
    {
        for (int moment = 0; moment < BlastForm.MOMENTS; moment++)
        {
            float time = moment / (BlastForm.MOMENTS - 1f);
            Billows billows = At(time);
            FacetedPuff[] puffs = [.. Enumerable.Range(0, PUFFS).Select(i => PuffAt(time, i))];
            yield return seen =>
            {
                Vector2 point = seen * MARGIN;
                (float light, float depth, _) = billows.At(Billows.Fray(point, FRAYED, Seed), new Vector3(point.X * .5f, .3f, .8f));
                float away = Vector2.Distance(point * new Vector2(.8f, 1), new Vector2(0, GROUND + HEART + .2f * time));
                float heat = .4f + 1.1f * MathF.Sqrt(MathF.Max(depth - EDGE, 0)) - COOLS * away + LASTS * MathF.Max(time - .2f, 0);
                var fire = new Vector3(depth, float.Lerp(.62f, light, RELIEF), heat);
                return puffs.Select(puff => puff.LookAt(point)).Aggregate(fire, static (most, puff) => puff.X > most.X ? puff : most);
            };
        }
    }

    private Billows At(float time)
    {
        var billows = new Billows(new Vector3(-.5f, .72f, .4f), melt: .05f, crease: .06f);
        for (int i = 0; i < Tongues; i++)
            AddTongue(billows, time, i);
        return billows;
    }

    private void AddTongue(Billows billows, float time, int tongue)
    {
        float across = (tongue + .5f + .9f * (Chance(tongue, 0) - .5f)) * 2 / Tongues - 1, own = time + .14f * (Chance(tongue, 2) - .5f);
        float grown = 1 - MathF.Pow(1 - Maths.Clamp01(own * 2.2f), 3), thick = float.Lerp(.8f, 1.15f, Chance(tongue, 6));
        float length = float.Lerp(LONG, SHORT, MathF.Abs(across)) * float.Lerp(.8f, 1, Chance(tongue, 1)) * (tongue % 2 == 0 ? 1 : SECOND);
        var root = new Vector2(across * WIDE * float.Lerp(.45f, 1, grown), GROUND + .08f * Chance(tongue, 7) + .35f * time);
        for (int i = 0; i < BALLS; i++)
        {
            float along = i / (BALLS - 1f), left = Maths.Clamp01((float.Lerp(ROOT_ENDS, TIP_ENDS, along) - own) / .3f);
            float lean = across * LEAN + .32f * MathF.Sin(5.5f * along - 7 * time + tongue * 2.1f) * along;
            Vector2 place = root + new Vector2(MathF.Sin(lean), MathF.Cos(lean)) * (length * along * float.Lerp(.3f, 1, grown));
            float neck = 1 - .4f * Maths.Smooth(.2f, 0, MathF.Abs(along - NECK)) * Maths.Smooth(.25f, .5f, time);
            float radius = float.Lerp(.25f * thick, .105f, MathF.Pow(along, .85f)) * left * neck;
            if (radius > .012f)
                billows.Add(new Vector3(place, .2f * Chance(tongue, 2)), radius);
        }
    }

    private FacetedPuff PuffAt(float time, int puff)
    {
        float aside = (puff + .5f) * 2 / PUFFS - 1 + .3f * (Chance(puff, 3) - .5f), worn = Maths.Clamp01((time - .4f) / .52f);
        var place = new Vector2(aside * (.3f + .2f * time), -.5f + .65f * time + .5f * Chance(puff, 4));
        float radius = float.Lerp(.07f, .15f, Chance(puff, 5)) * Maths.Smooth(.5f, .66f, time) * (1 + .4f * worn);
        return new FacetedPuff(place, radius, -.2f, Vector2.UnitY, worn, Seed * 7 + puff);
    }

    private float Chance(int index, int what) => ModelMaths.Chance(index * 9 + what, Seed * 53);
}
