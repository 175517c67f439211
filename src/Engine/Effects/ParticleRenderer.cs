using System.Runtime.CompilerServices;

namespace Ironvale.Engine;

/// <summary>Draws the particles of the <see cref="ParticleSystem"/> on the same object.</summary>
public sealed class ParticleRenderer : DynamicRenderer
{
    private const float REACH = 4;
    private const int RING_SEGMENTS = 40, LEAST_ORNAMENTS = 14, MOST_ORNAMENTS = 96;

    /// <summary>The share of its size by which a quad must be nearer to the camera than its place, for the ground not to cut it.</summary>
    private const float CLEAR_OF_GROUND = .42f;

    /// <summary>Of puffs with less opacity, the shader leaves nothing.</summary>
    private const float LEAST = .1f;

    /// <summary>How much like soft dust the puffs of a column are painted, for them to melt into each other, and those of a great one.</summary>
    private const float MELTED = .7f, GREAT_MELTED = .25f;

    /// <summary>The size of the puffs of great smoke, in metres.</summary>
    private const float GREAT = 1.8f;

    /// <summary>In radians: how far those that show their face turn and tilt it away.</summary>
    private const float SWING = .8f, TILT = .3f;

    /// <summary>How much of the size of a chip is lost in front of a figure.</summary>
    private const float SHRUNK = .65f;

    /// <summary>
    /// The alpha of solid chips there, which Engine/Contours takes neither for a figure nor for the ground beside one: it would outline each of them.
    /// </summary>
    private const float LOOSE = .8f;

    /// <summary>How long drops are at least, in widths.</summary>
    private const float LEAST_DROP = 1.4f;

    /// <summary>How much sooner fire burns out in front of a figure.</summary>
    private const float HASTE = .4f;

    /// <summary>Metres. Larger pieces, such as the roof of a headquarters that flies off, are worth seeing.</summary>
    private const float LARGE = 2;

    /// <summary>By mesh and count; pooled effects ask for the same few again and again.</summary>
    private static readonly ConditionalWeakTable<Mesh, Dictionary<int, Mesh>> s_Copies = [];

    private ParticleSystem? m_System;
    private PooledMesh? m_Pooled;
    private Mesh? m_Copies;
    private Mesh? m_CopiesOf;

    [Authored]
    public ParticleLook Look { get; set; }

    /// <summary>For mesh particles; should be about a metre across.</summary>
    [Authored]
    public Model? Model { get; set; }

    /// <summary>For mesh particles: they turn about the vertical only.</summary>
    [Authored]
    public bool Upright { get; set; }

    /// <summary>For mesh particles: they tumble about a level axis, so that they come to rest on their lower side.</summary>
    [Authored]
    public bool LandsFlat { get; set; }

    /// <summary>For mesh particles: their upper side faces the camera, and only swings as they turn, so that one sees what they are.</summary>
    [Authored]
    public bool Frontal { get; set; }

    /// <summary>
    /// For stretched particles: their length in seconds of travel. In metres, for rings and borders: their width.
    /// </summary>
    [Authored]
    public float Stretch { get; set; } = .05f;

    /// <summary>
    /// Metres that particles are drawn nearer to the camera, at the same size, so that nearby surfaces do not cut them. Flat ones that face it
    /// always clear the ground.
    /// </summary>
    [Authored]
    public float Pull { get; set; }

    /// <summary>
    /// Whether less is left of puffs, fire burns out sooner and solid ones are smaller where they would cover figures or the ground between them.
    /// </summary>
    [Authored]
    public bool MakesWay { get; set; }

    /// <summary>The grid of flipbook frames in the texture, played once over a particle's lifetime.</summary>
    [Authored]
    public int Columns { get; set; } = 1;

    [Authored]
    public int Rows { get; set; } = 1;

    public override Bounds Bounds
    {
        get
        {
            var box = new Bounds(Transform.Position, Transform.Position);
            if (System is not { } system)
                return box;
            foreach (ref readonly Particle particle in system.Particles)
                box = box.With(PlaceOf(in particle));
            return new Bounds(box.Min - new Vector3(REACH), box.Max + new Vector3(REACH));
        }
    }

    private ParticleSystem? System
    {
        get
        {
            if (!m_System.Exists())
                m_System = Get<ParticleSystem>();
            return m_System;
        }
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        m_Pooled?.Free();
        m_Pooled = null;
    }

    internal override void AddFrames(in View view, List<(Vector2 Min, Vector2 Max)> frames)
    {
        ParticleSystem system = System!;
        foreach (ref readonly Particle particle in system.Particles)
        {
            Vector3 place = PlaceOf(in particle), half = new(SizeOf(in particle, system));
            frames.Add(view.Frame(new Bounds(place - half, place + half), Matrix4x4.Identity));
        }
    }

    internal override void Collect(DrawList list)
    {
        if (System is not { Particles.Length: > 0 } system)
            return;
        if (Look != ParticleLook.Mesh)
            list.Add(this);
        else if (Model?.Whole is { } mesh && ActiveMaterials.Length > 0)
            CollectCopies(list, mesh, system);
    }

    internal override void Fill(in View view)
    {
        EffectStamp stamp = Stamp;
        ParticleSystem system = System!;
        float scale = system.Main.Scales ? Transform.LossyScale.X : 1;
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, view.Forward)), up = Vector3.Cross(view.Forward, right);
        if (Look == ParticleLook.Lying)
        {
            right = Vector3.UnitX;
            up = Vector3.UnitZ;
        }

        if (Look == ParticleLook.Print)
        {
            right = Transform.Right;
            up = Transform.Up;
        }

        bool isGreat = system.Main.Size.At(0, .5f) * scale > GREAT;
        if (Look == ParticleLook.Column)
        {
            // A small column ends below a figure; a great one only gets thinner there.
            Plume.Join(system, Transform, MakesWay && !isGreat);
            AddPuffs(view, system, right, up, scale, MakesWay && isGreat ? Puffs.GREAT_THINNED : 0, stamp with { Values = new Vector2(isGreat ? GREAT_MELTED : MELTED, 0) });
            return;
        }

        if (EffectMaterials.NeedsSorting(Style))
            SortBackToFront(view, system.Particles);
        if (EffectMaterials.IsSmoke(Style))
        {
            AddPuffs(view, system, right, up, scale, !MakesWay ? 0 : isGreat ? Puffs.GREAT_THINNED : Puffs.THINNED, stamp);
            return;
        }

        foreach (ref readonly Particle particle in system.Particles)
        {
            Color color = ColorOf(in particle, system);
            if (color.A <= 0)
                continue;
            Vector3 place = PlaceOf(in particle);
            float size = SizeOf(in particle, system);
            float width = Stretch, pull = Look == ParticleLook.Billboard ? MathF.Max(Pull * scale, size * CLEAR_OF_GROUND) : Pull * scale;
            if (pull > 0)
            {
                float share = Quads.PullTo(view, pull, ref place);
                size *= 1 - share;
                width *= 1 - share;
            }

            if (Look == ParticleLook.Stretched)
            {
                Vector3 way = particle.Velocity * (system.Life.Speed?.Evaluate(particle.Share) ?? 1) + particle.Fallen;
                way = system.Main.InWorld ? way : Transform.DirectionToWorld(way) * scale;
                if (Style == EffectStyle.Drop)
                    AddDrop(view, place, way, size, up - right, color, stamp);
                else
                    Quads.AddStreak(view, place - way * Stretch, place, size, color, PartOf(in particle, stamp));
                continue;
            }

            if (Look == ParticleLook.Ring)
            {
                AddRing(place, size / 2, width * scale, color, stamp.Ribbon, RING_SEGMENTS);
                continue;
            }

            if (Look == ParticleLook.Border)
            {
                int ornaments = Math.Clamp((int)MathF.Round(MathF.PI * (size / width - 1)), LEAST_ORNAMENTS, MOST_ORNAMENTS);
                float start = float.DegreesToRadians(particle.Rotation);
                AddRing(place, size / 2, width, color, stamp, ornaments, start);
                continue;
            }

            float turn = float.DegreesToRadians(particle.Rotation);
            (float sine, float cosine) = MathF.SinCos(turn);
            Vector3 across = (right * cosine + up * sine) * size / 2, along = (up * cosine - right * sine) * size / 2;
            Quads.Add(place, across, along, color, PartOf(in particle, stamp));
        }
    }

    /// <summary>Slow drops are round, and all are lit from the same side, however they fly.</summary>
    private void AddDrop(in View view, Vector3 place, Vector3 way, float size, Vector3 light, Color color, in EffectStamp stamp)
    {
        float length = MathF.Max(Stretch, LEAST_DROP * size / MathF.Max(way.Length(), .01f));
        bool isMirrored = Vector3.Dot(Quads.SideOf(view, place, way), light) < 0;
        Quads.AddStreak(view, place - way * length, place, isMirrored ? -size : size, color, stamp);
    }

    private void AddPuffs(in View view, ParticleSystem system, Vector3 right, Vector3 up, float scale, float thinned, in EffectStamp stamp)
    {
        foreach (ref readonly Particle particle in system.Particles)
        {
            Color color = ColorOf(in particle, system);
            color = color with { A = color.A * (1 - particle.Lost) };
            if (color.A < LEAST)
                continue;
            Vector3 place = PlaceOf(in particle);
            float size = SizeOf(in particle, system), pull = MathF.Max(Pull * scale, size * CLEAR_OF_GROUND);
            float share = pull / Vector3.Distance(view.Position, place), half = size * (1 - share) / 2;
            Vector3 middle = Vector3.Lerp(place, view.Position, share);
            Puffs.Add(middle, right * half, up * half, in particle, color, thinned, stamp);
        }
    }

    private static void AddRing(Vector3 middle, float radius, float width, Color color, in EffectStamp stamp, int segments, float start = 0)
    {
        float inner = MathF.Max(radius - width, 0);
        Vector3 from = At(0);
        for (int i = 1; i <= segments; i++)
        {
            Vector3 to = At(i);
            Quads.Add(middle + from * inner, middle + from * radius, middle + to * radius, middle + to * inner, color, color, stamp);
            from = to;
        }

        Vector3 At(int segment)
        {
            (float sine, float cosine) = MathF.SinCos(start + segment * MathF.Tau / segments);
            return new Vector3(cosine, 0, sine);
        }
    }

    private Vector3 PlaceOf(in Particle particle) => System!.Main.InWorld ? particle.Place : Transform.ToWorld(particle.Place);

    internal static float SizeOf(in Particle particle, ParticleSystem system) =>
        particle.Size * (system.Life.Size?.Evaluate(particle.Share) ?? 1);

    internal static Color ColorOf(in Particle particle, ParticleSystem system)
    {
        if (system.Life.Color is not { } life)
            return particle.Color;
        Color now = life.Evaluate(particle.Share), own = particle.Color;
        return new Color(own.R * now.R, own.G * now.G, own.B * now.B, own.A * now.A);
    }

    private EffectStamp PartOf(in Particle particle, in EffectStamp stamp) => Style switch
    {
        _ when BlastSheet.Has(Style) => FireOf(in particle, stamp),
        EffectStyle.Splash => stamp.Part(SplashShapes.FormOf(particle.Chance)),
        EffectStyle.Spray => stamp with { Values = new Vector2(particle.Share, particle.Chance * .99f) },
        _ => stamp.Part(FrameOf(particle.Share)),
    };

    private EffectStamp FireOf(in Particle particle, in EffectStamp stamp)
    {
        // The chance alone has also chosen the size.
        int form = (int)(particle.Chance * 61 * BlastSheet.FORMS * 2) % (BlastSheet.FORMS * 2);
        Rect moment = BlastSheet.Find(Style, form / 2, isMirrored: form % 2 == 1);
        float closeness = MakesWay ? FigureSpace.At(PlaceOf(in particle)) : 0;
        return stamp.Part(moment) with { Values = new Vector2(MathF.Pow(particle.Share, 1 - HASTE * closeness), 0) };
    }

    private Rect FrameOf(float share)
    {
        int image = Math.Min((int)(share * Columns * Rows), Columns * Rows - 1);
        return new Rect(image % Columns / (float)Columns, 1 - (image / Columns + 1) / (float)Rows, 1f / Columns, 1f / Rows);
    }

    /// <summary>One mesh holds a copy for every possible particle; each copy is moved like a joint.</summary>
    private void CollectCopies(DrawList list, Mesh mesh, ParticleSystem system)
    {
        if (m_CopiesOf != mesh || m_Copies == null)
        {
            m_Pooled?.Free();
            m_Pooled = null;
            m_CopiesOf = mesh;
            m_Copies = MakeCopies(mesh, Math.Max(system.Main.MaxParticles, 2));
        }

        m_Pooled ??= new PooledMesh(m_Copies, Math.Max(system.Main.MaxParticles, 2), tinted: true);
        bool isSolid = !ActiveMaterials[0].IsTransparent;
        if (!isSolid)
            SortBackToFront(list.View, system.Particles);
        Matrix4x4 front = FrontOf(list.View);
        float scale = system.Main.Scales ? Transform.LossyScale.X : 1;
        int copy = 0;
        foreach (ref readonly Particle particle in system.Particles)
        {
            float turn = float.DegreesToRadians(particle.Rotation), own = particle.Chance * 77;
            Vector3 place = PlaceOf(in particle);
            float size = SizeOf(in particle, system), covered = MakesWay && size < LARGE ? FigureSpace.At(place) : 0;
            size *= 1 - SHRUNK * covered;
            if (Pull > 0)
                size *= 1 - Quads.PullTo(list.View, Pull * scale, ref place);
            Matrix4x4 matrix = Matrix4x4.CreateScale(size) * AttitudeOf(own, turn, particle.Chance * 31, front);
            matrix.Translation = place;
            m_Pooled.Place(copy, matrix);
            Color color = ColorOf(in particle, system);
            m_Pooled.Tint(copy++, isSolid ? color.WithAlpha(covered > 0 ? LOOSE : 1) : color);
        }

        list.Add(this, ActiveMaterials[0], m_Pooled, 0, copy * mesh.Triangles().Length);
    }

    private Matrix4x4 AttitudeOf(float own, float turn, float roll, in Matrix4x4 front)
    {
        if (Upright)
            return Matrix4x4.CreateRotationY(turn);
        if (LandsFlat)
            return Matrix4x4.CreateFromYawPitchRoll(own, turn, 0);
        if (Frontal)
            return Matrix4x4.CreateFromYawPitchRoll(TILT * MathF.Sin(own), 0, SWING * MathF.Sin(own + turn)) * front;
        return Matrix4x4.CreateFromYawPitchRoll(own, turn, roll);
    }

    /// <summary>Returns the rotation that turns the upper side of a model to the viewer.</summary>
    private static Matrix4x4 FrontOf(in View view)
    {
        Vector3 back = -view.Forward, right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, view.Forward)), up = Vector3.Cross(view.Forward, right);
        return new Matrix4x4(right.X, right.Y, right.Z, 0, back.X, back.Y, back.Z, 0, up.X, up.Y, up.Z, 0, 0, 0, 0, 1);
    }

    private void SortBackToFront(in View view, Span<Particle> particles)
    {
        Span<float> nearness = stackalloc float[particles.Length];
        for (int i = 0; i < particles.Length; i++)
            nearness[i] = -view.DistanceTo(PlaceOf(in particles[i]));
        nearness.Sort(particles);
    }

    private static Mesh MakeCopies(Mesh mesh, int count)
    {
        Dictionary<int, Mesh> known = s_Copies.GetOrCreateValue(mesh);
        if (known.TryGetValue(count, out Mesh? copies))
            return copies;
        var merger = new MeshMerger();
        for (int i = 0; i < count; i++)
            merger.Add(mesh, Matrix4x4.Identity);
        copies = known[count] = merger.Make(mesh.Name);
        copies.Uv2 = [.. Enumerable.Range(0, copies.Vertices.Length).Select(corner => new Vector2(corner / mesh.Vertices.Length, 0))];
        return copies;
    }
}
