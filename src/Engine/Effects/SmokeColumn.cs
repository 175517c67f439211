namespace Ironvale.Engine;

/// <summary>
/// Draws a stream of smoke as one body: a ribbon from its source through its particles, from the youngest to the oldest. The billows on it rise, and
/// grow as it widens.
/// </summary>
internal static class SmokeColumn
{
    /// <summary>The width of the ribbon, as a share of the size of its particles. The billows leave its edges free.</summary>
    private const float WIDTH = 1.25f;

    /// <summary>How many cells it is wide, so that its edges can give way to figures alone.</summary>
    private const int CELLS = 2;

    /// <summary>How fast it may turn on its way. It would fold if it turned within less than its width.</summary>
    private const float TURN = .8f;

    /// <summary>Over how many particles it thins out at its top, where a young column would be cut straight.</summary>
    private const float END = 3;

    /// <summary>The most particles that are joined.</summary>
    private const int MOST = 32;

    private static readonly ushort[] s_Indices = MakeIndices();

    /// <param name="view">The ribbon faces it.</param>
    /// <param name="system">Its particles are sorted by age.</param>
    /// <param name="source">The object of the system.</param>
    /// <param name="scale">Of the system's sizes.</param>
    /// <param name="pull">Metres that it is drawn nearer to the camera.</param>
    /// <param name="thinned">How much of it is lost in front of a figure.</param>
    /// <param name="stamp">Of smoke.</param>
    public static void Add(in View view, ParticleSystem system, Transform source, float scale, float pull, float thinned, in EffectStamp stamp)
    {
        Span<Particle> particles = system.Particles[..Math.Min(system.Count, MOST)];
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, view.Forward)), up = Vector3.Cross(view.Forward, right);
        float size = system.Main.Size.At(0, .5f) * scale, widths = -system.Clock * system.Main.Speed.At(0, .5f) * scale / (size * WIDTH);
        Span<BatchVertex> corners = stackalloc BatchVertex[MOST * (CELLS + 1)];
        Vector3 before = source.Position;
        Vector2 course = Vector2.UnitY;
        for (int i = 0; i < particles.Length; i++)
        {
            Vector3 place = PlaceOf(system, source, particles, i);
            Vector3 next = PlaceOf(system, source, particles, Math.Min(i + 1, particles.Length - 1));
            float width = ParticleRenderer.SizeOf(in particles[i], system) * WIDTH;
            var way = new Vector2(Vector3.Dot(place - before, right), Vector3.Dot(place - before, up));
            widths += way.Length() / width;
            way = new Vector2(Vector3.Dot(next - before, right), Vector3.Dot(next - before, up));
            course = Vector2.Normalize(course + way / width * TURN);
            Vector3 left = (up * course.X - right * course.Y) * width / 2;

            Color color = ParticleRenderer.ColorOf(in particles[i], system);
            float end = MathF.Min((particles.Length - 1 - i) / END, 1);
            color = color with { A = color.A * (1 - particles[i].Lost) * end };
            Vector3 nearer = Vector3.Normalize(view.Position - place) * MathF.Max(pull, width / 2);
            for (int cell = 0; cell <= CELLS; cell++)
            {
                float across = cell / (float)CELLS;
                Vector3 corner = place + left * (across * 2 - 1);
                var uv = new Vector2(widths / SmokePaint.FORMS, SmokePaint.Column.Y + across * SmokePaint.Column.Height);
                uint paint = (color with { A = color.A * (1 - thinned * FigureSpace.At(corner)) }).Packed;
                corners[i * (CELLS + 1) + cell] = new BatchVertex(corner + nearer, uv, paint, new Vector2(size, 0));
            }

            before = place;
        }

        int cells = Math.Max(particles.Length - 1, 0) * CELLS;
        Batch.Add(corners[..(particles.Length * (CELLS + 1))], s_Indices.AsSpan(0, cells * 6), null, stamp.Material);
    }

    /// <summary>Returns the place of a particle between its neighbours, for a smooth ribbon.</summary>
    private static Vector3 PlaceOf(ParticleSystem system, Transform source, Span<Particle> particles, int number)
    {
        Vector3 place = particles[number].Place;
        if (number > 0 && number < particles.Length - 1)
            place = (place * 2 + particles[number - 1].Place + particles[number + 1].Place) / 4;
        return system.Main.InWorld ? place : source.ToWorld(place);
    }

    private static ushort[] MakeIndices()
    {
        const int ROW = CELLS + 1;
        return
        [
            .. Enumerable.Range(0, (MOST - 1) * CELLS).Select(static cell => cell / CELLS * ROW + cell % CELLS)
                .SelectMany(static corner => new[] { corner, corner + ROW, corner + ROW + 1, corner, corner + ROW + 1, corner + 1 })
                .Select(static index => (ushort)index),
        ];
    }
}
