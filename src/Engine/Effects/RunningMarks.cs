namespace Ironvale.Engine;

/// <summary>Draws marks that run along a low arch from one place to another, and fade in and out near its ends.</summary>
public sealed class RunningMarks : DynamicRenderer
{
    /// <summary>Metres over which a mark fades.</summary>
    private const float FADE = 1.2f;

    /// <summary>How high the arch rises, as a fraction of its length.</summary>
    [Authored]
    public float Rise { get; set; }

    /// <summary>Metres from the back to the tip of a mark, and from one to the next.</summary>
    [Authored]
    public float Size { get; set; } = .5f;

    [Authored]
    public float Spacing { get; set; } = 1;

    /// <summary>Metres per second.</summary>
    [Authored]
    public float Speed { get; set; } = 1;

    [Authored]
    public Color Color { get; set; } = Color.White;

    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    public override Bounds Bounds => Bounds.Empty.With(Start).With(End).With(At(.5f));

    internal override void Fill(in View view)
    {
        float length = Vector3.Distance(Start, End);
        for (float way = (float)(Time.Now * Speed % Spacing); way < length - Size; way += Spacing)
        {
            float shown = Maths.Clamp01(MathF.Min(way, length - Size - way) / FADE);
            Quads.AddStreak(view, At(way / length), At((way + Size) / length), Size, Color.WithAlpha(Color.A * shown), Stamp);
        }
    }

    private Vector3 At(float share) =>
        Vector3.Lerp(Start, End, share) + Vector3.UnitY * (4 * share * (1 - share) * Rise * Vector3.Distance(Start, End));
}
