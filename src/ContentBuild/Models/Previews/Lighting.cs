using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>A lighting setup in approximately linear light: sun, sky from above, bounce from below, fill and rim.</summary>
public sealed record Lighting(Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Fill, Vector3 Rim)
{
    public static Lighting Day { get; } = new(V(2.25f, 1.86f, 1.38f), V(.44f, .56f, .80f), V(.34f, .26f, .21f), V(.20f, .30f, .46f), V(.55f, .62f, .75f));

    public static Lighting Dusk { get; } = new(V(2.35f, 1.78f, 1.42f), V(.40f, .50f, .80f), V(.28f, .24f, .28f), V(.18f, .26f, .48f), V(.7f, .7f, .95f));

    /// <summary>The lighting of card portraits: from the front, with a strong rim light in the faction's colour.</summary>
    public static Lighting DayPortrait { get; } = Day with { Rim = V(1.5f, 1.7f, 1.7f), ToSun = Vector3.Normalize(V(-.70f, .85f, .50f)) };

    /// <inheritdoc cref="DayPortrait"/>
    public static Lighting DuskPortrait { get; } = Dusk with { Rim = V(2.6f, .8f, 1.0f), ToSun = DayPortrait.ToSun };

    /// <summary>From the viewer, so that nobody has a dark side.</summary>
    public Vector3 Front { get; init; }

    public Vector3 ToSun { get; init; } = Vector3.Normalize(V(-.93f, 1.18f, .30f));
}
