namespace Ironvale.Engine;

/// <summary>One of the clips a sound group chooses from.</summary>
public sealed class SoundVariation
{
    public SoundClip? Clip;

    /// <summary>Played only while <see cref="SoundOut.Style"/> has this value; variations with an empty style are the fallback.</summary>
    public string Style = "";

    /// <summary>Its relative probability within the group.</summary>
    public float Weight = 1;

    /// <summary>The range from which a random playback speed is picked.</summary>
    public Vector2 Pitch = Vector2.One;

    public bool Loop;

    /// <summary>Starts at a random position, so that two identical loops don't play in sync.</summary>
    public bool RandomStart;

    public float FadeIn;
    public float FadeOut = 0.05f;
}
