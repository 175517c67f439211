namespace Ironvale.Engine;

/// <summary>How a kind of text is written: headlines, numbers, body text.</summary>
public sealed record TypeStyle
{
    public static TypeStyle Plain { get; } = new();

    public FontWeight Weight { get; init; } = FontWeight.Medium;

    /// <summary>Width as a share of the normal one.</summary>
    public float Squeeze { get; init; } = 1;

    /// <summary>Degrees to the right.</summary>
    public float Slant { get; init; }

    public bool Capitals { get; init; }

    /// <summary>All digits take the width of the widest, so that a running number doesn't tremble.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>Height of a line as a share of the size.</summary>
    public float Line { get; init; } = 1.2f;
}
