using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>The size of a kind of painting in pixels, and the part of the scene that it shows.</summary>
/// <param name="Bundle">Where the game looks for it.</param>
/// <param name="HalfWidth">Half the visible width of the scene.</param>
/// <param name="Middle">The height in the scene that is shown in the middle.</param>
/// <param name="Pitch">How far the viewer looks down, in degrees.</param>
/// <param name="FadeFrom">The share of the height at which it begins to fade out, for a title; 1 doesn't fade.</param>
/// <param name="Corner">The radius of its corners.</param>
internal sealed record PaintingFormat(string Bundle, int Width, int Height, float HalfWidth, float Middle, float Pitch, float FadeFrom = 1, float Corner = 0)
{
    private const string EVENTS = "sprites/event_main_image";

    public static PaintingFormat Poster { get; } = new(EVENTS, 630, 693, 2.75f, 1.35f, 17, .76f);

    public static PaintingFormat Track { get; } = new(EVENTS, 472, 296, 2.6f, 1.05f, 17, Corner: 28);

    /// <summary>Fills the screen. Text covers its lower part.</summary>
    public static PaintingFormat Story { get; } = new(PackedNames.RESOURCES, 1680, 960, 4.6f, .5f, 5);

    /// <summary>A player's crew on the profile, above a line of text.</summary>
    public static PaintingFormat Crew { get; } = new(PackedNames.RESOURCES, 960, 530, 2.5f, .72f, 7);

    /// <summary>Where a letter will be shown, above a line of text.</summary>
    public static PaintingFormat Post { get; } = new(PackedNames.RESOURCES, 960, 530, 2.6f, 1, 7);

    /// <summary>The company that an alliance offers, across the top of its invitation.</summary>
    public static PaintingFormat Company { get; } = new(PackedNames.RESOURCES, 1400, 400, 4.1f, 1.02f, 6, Corner: 26);

    /// <summary>The winners beside a ranking.</summary>
    public static PaintingFormat Podium { get; } = new(PackedNames.RESOURCES, 760, 1104, 1.8f, 2, 7);

    /// <summary>Lies out of focus behind a full page, so that it needs few pixels.</summary>
    public static PaintingFormat Page { get; } = new(PackedNames.RESOURCES, 1120, 640, 9, 2.2f, 9);

    public bool Fades => FadeFrom < 1;

    public bool IsOpaque => !Fades && Corner == 0;
}
