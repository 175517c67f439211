namespace Ironvale.Game.UI;

/// <summary>What is shown around the open pages. Each page declares its own as an <see cref="IArrangesHud"/>.</summary>
public sealed record Surroundings
{
    /// <summary>With no page open in the base or on the map.</summary>
    public static Surroundings Home { get; } = new() { HasHud = true, HasPlate = true, Bars = ResourceCanvas.Layout.Main };

    /// <summary>Markers lie below all pages, so they needn't be hidden.</summary>
    public static Surroundings Nothing { get; } = new();

    /// <summary>The buttons at the edges.</summary>
    public bool HasHud { get; init; }

    /// <summary>Those at the left edge, if the HUD is there.</summary>
    public bool HasLeftButtons { get; init; } = true;

    /// <summary>The player's plate and the line of the chat.</summary>
    public bool HasPlate { get; init; }

    /// <summary>Null for a page without resource bars.</summary>
    public ResourceCanvas.Layout? Bars { get; init; }

    /// <summary>Where the bars lie.</summary>
    public ScreenDepth Depth { get; init; } = ScreenDepth.Background;

    /// <summary>Moves the bars away from the controls at the edge of a page.</summary>
    public bool IsShifted { get; init; }

    /// <summary>The markers over producers that can be emptied.</summary>
    public bool HasMarkers { get; init; } = true;

    /// <summary>The same around a pop-up that leaves only the bars as they are.</summary>
    public Surroundings WithoutHud => this with { HasHud = false, HasPlate = false };

    /// <summary>Those of a page that covers everything but the bars.</summary>
    public static Surroundings Page(ResourceCanvas.Layout bars) => new() { Bars = bars, Depth = ScreenDepth.SubTop };
}
