namespace Ironvale.Engine;

/// <summary>The typography of one kind of text, such as headlines, numbers or body text.</summary>
public sealed record TypeStyle
{
    public static TypeStyle Plain { get; } = new();

    public FontWeight Weight { get; init; } = FontWeight.Medium;

    /// <summary>Width as a fraction of the normal one.</summary>
    public float Squeeze { get; init; } = 1;

    /// <summary>Degrees to the right.</summary>
    public float Slant { get; init; }

    public bool Capitals { get; init; }

    /// <summary>Gives all digits the width of the widest while the text keeps changing, so that a running number doesn't jitter.</summary>
    public bool EvenDigits { get; init; }

    /// <summary>Line height as a multiple of the font size.</summary>
    public float Line { get; init; } = 1.2f;
}
