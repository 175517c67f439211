using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Draws a ribbon behind a moving object.</summary>
public sealed class TrailRenderer : DynamicRenderer
{
    /// <summary>In pixels. A narrower comet would be a hairline. Other ribbons taper so far, and then only fade.</summary>
    private const float NARROWEST_COMET = 9, NARROWEST = 2.5f;

    /// <summary>How much faster a trail fades that no longer grows: it shows the way of a shot until the hit, and not after it.</summary>
    private const float HURRY = 2.5f;

    /// <summary>In metres. What flies fast would otherwise draw a line over its whole way.</summary>
    private const float LONGEST_COMET = 3.5f;

    /// <summary>The points over which one that spreads appears at its back, where it would begin with a straight edge.</summary>
    private const float APPEARING = 5;

    private static readonly List<TrailRenderer> s_All = [];

    private readonly List<(Vector3 Place, float Age)> m_Points = [];

    /// <summary>Seconds until a point of the trail disappears.</summary>
    [Authored]
    public float Lifetime { get; set; } = .5f;

    /// <summary>Width at the front in metres.</summary>
    [Authored]
    public float Width { get; set; } = .2f;

    /// <summary>Width at the back in metres. Most trails taper to a hairline; foam spreads.</summary>
    [Authored]
    public float EndWidth { get; set; }

    /// <summary>Lies flat on the water instead of facing the camera.</summary>
    [Authored]
    public bool IsFlat { get; set; }

    /// <summary>Metres between two points.</summary>
    [Authored]
    public float Spacing { get; set; } = .1f;

    [Authored]
    public Color Color { get; set; } = Color.White;

    /// <summary>If false, no points are added and the existing trail fades out.</summary>
    [Authored]
    public bool Emitting { get; set; } = true;

    public override Bounds Bounds
    {
        get
        {
            var box = new Bounds(Transform.Position, Transform.Position);
            foreach ((Vector3 place, _) in CollectionsMarshal.AsSpan(m_Points))
                box = box.With(place);
            var rim = new Vector3(MathF.Max(Width, EndWidth));
            return new Bounds(box.Min - rim, box.Max + rim);
        }
    }

    /// <summary>Begins a new trail where the object is now, and not where its first frame takes it.</summary>
    public void Restart()
    {
        m_Points.Clear();
        m_Points.Add((Transform.Position, 0));
        Emitting = true;
    }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        s_All.Add(this);
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        s_All.Remove(this);
        m_Points.Clear();
    }

    internal static void AdvanceAll(float seconds)
    {
        for (int i = 0; i < s_All.Count; i++)
            s_All[i].Advance(seconds);
    }

    internal static void Reset() => s_All.Clear();

    internal override void Fill(in View view)
    {
        if (m_Points.Count == 0)
            return;
        bool isComet = Style == EffectStyle.Comet;
        Span<(Vector3 Place, float Age)> points = CollectionsMarshal.AsSpan(m_Points);
        (Vector3 place, float age) front = Emitting ? (Transform.Position, 0) : points[^1];
        int newest = points.Length - 1;
        while (newest > 0 && points[newest].Place == front.place)
            newest--;
        Vector3 side = SideOf(view, front.place, front.place - points[newest].Place);
        float narrowest = (isComet ? NARROWEST_COMET : NARROWEST) * 2 / (view.MagnificationAt(front.place) * Display.Height);
        for (int i = newest; i >= 0; i--)
        {
            (Vector3 Place, float Age) back = points[i];
            Vector3 next = SideOf(view, back.Place, front.place - back.Place);
            next = next == Vector3.Zero ? side : next;
            float from = 1 - front.age / Lifetime, to = 1 - back.Age / Lifetime;
            (float thick, Color first) = At(from, i + 1);
            (float thin, Color last) = At(to, i);
            Vector3 a = side * (thick / 2), b = next * (thin / 2);
            EffectStamp stamp = isComet
                ? Stamp.Part(new Rect(float.Lerp(1, ShotShapes.COMET_HEAD, from), 0, (from - to) * (1 - ShotShapes.COMET_HEAD), 1))
                : Stamp.Ribbon;
            Quads.Add(front.place - a, front.place + a, back.Place + b, back.Place - b, first, last, stamp);
            front = back;
            side = next;
        }

        // A comet's texture narrows and fades by itself.
        (float Width, Color Color) At(float left, int point)
        {
            if (isComet)
                return (MathF.Max(Width, narrowest), Color);
            float shown = EndWidth > Width ? MathF.Min(point / APPEARING, left) : left;
            return (MathF.Max(float.Lerp(EndWidth, Width, left), narrowest), Color.WithAlpha(Color.A * shown));
        }
    }

    private Vector3 SideOf(in View view, Vector3 place, Vector3 way) => IsFlat ? Quads.FlatSideOf(way) : Quads.SideOf(view, place, way);

    private void Advance(float seconds)
    {
        Span<(Vector3 Place, float Age)> points = CollectionsMarshal.AsSpan(m_Points);
        int gone = 0;
        for (int i = 0; i < points.Length; i++)
        {
            points[i].Age += Emitting ? seconds : seconds * HURRY;
            if (Emitting && Style == EffectStyle.Comet)
                points[i].Age = MathF.Max(points[i].Age, Vector3.Distance(points[i].Place, Transform.Position) / LONGEST_COMET * Lifetime);
            if (points[i].Age >= Lifetime)
                gone = i + 1;
        }

        m_Points.RemoveRange(0, gone);
        if (Emitting && (m_Points.Count == 0 || Vector3.Distance(m_Points[^1].Place, Transform.Position) >= Spacing))
            m_Points.Add((Transform.Position, 0));
    }
}
