using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>The light of a picture in approximate linear light: sun, sky from above, bounce from below, fill and rim.</summary>
public sealed record Mood(Vector3 Sun, Vector3 Sky, Vector3 Ground, Vector3 Fill, Vector3 Rim)
{
    public static Mood Day { get; } = new(V(2.25f, 1.86f, 1.38f), V(.44f, .56f, .80f), V(.34f, .26f, .21f), V(.20f, .30f, .46f), V(.55f, .62f, .75f));

    public static Mood Dusk { get; } = new(V(2.35f, 1.78f, 1.42f), V(.40f, .50f, .80f), V(.28f, .24f, .28f), V(.18f, .26f, .48f), V(.7f, .7f, .95f));
}
