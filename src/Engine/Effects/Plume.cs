namespace Ironvale.Engine;

/// <summary>
/// Keeps the puffs of a stream of smoke together: it ends where it makes way for a figure, and goes from below within a second once its source is out.
/// So no puff ever hangs alone in the air.
/// </summary>
internal static class Plume
{
    /// <summary>Seconds after the end of the stream until its lowest puff is gone, and how much later its highest one is.</summary>
    private const float LOWEST = .4f, LATER = .5f;

    /// <summary>How close to a figure, from 0 to 1, a column begins to end, and where nothing is left above.</summary>
    private const float NEAR = .5f, COVERED = .95f;

    /// <summary>How much sooner the top of a column goes than its foot, so that it gets shorter rather than thinner.</summary>
    private const float TOP_FIRST = .6f;

    /// <summary>How much more than its lower neighbour a puff may lose, so that a column thins out to its end.</summary>
    private const float STEEPEST = .22f;

    /// <summary>How far from its lower neighbour a puff has come loose, as a share of its size.</summary>
    private const float APART = 1.1f;

    private static readonly Comparison<Particle> s_YoungestFirst = static (a, b) => a.Age.CompareTo(b.Age);

    /// <summary>Decides how much of each puff is lost, and sorts them: the youngest is drawn last, so that one sees the lit side of each.</summary>
    /// <param name="system">Emits the puffs.</param>
    /// <param name="source">The object of the system.</param>
    /// <param name="ends">Whether it ends below figures.</param>
    public static void Join(ParticleSystem system, Transform source, bool ends)
    {
        Span<Particle> puffs = system.Particles;
        if (puffs.IsEmpty)
            return;
        puffs.Sort(s_YoungestFirst);
        float since = system.Emitting ? 0 : puffs[0].Age, covered = 0;
        Vector3 below = puffs[0].Place;
        foreach (ref Particle puff in puffs)
        {
            Vector3 place = system.Main.InWorld ? puff.Place : source.ToWorld(puff.Place);
            if (ends)
                covered = MathF.Max(covered, Maths.Smooth(NEAR, COVERED, FigureSpace.At(place)));
            if (Vector3.Distance(puff.Place, below) > puff.Size * APART)
                covered = 1;
            below = puff.Place;
            float cut = (covered - TOP_FIRST * (1 - puff.Share)) / (1 - TOP_FIRST);
            float gone = since / (LOWEST + LATER * (puff.Age - since) / puff.Lifetime);
            puff.Lost = Maths.Clamp01(MathF.Max(cut, gone));
        }

        for (int i = puffs.Length - 2; i >= 0; i--)
            puffs[i].Lost = MathF.Max(puffs[i].Lost, puffs[i + 1].Lost - STEEPEST);
        puffs.Reverse();
    }
}
