namespace Ironvale.Engine;

/// <summary>One of the recordings a sound group chooses from.</summary>
public sealed class SoundVariation
{
    public SoundClip? Clip;

    /// <summary>Played only while <see cref="SoundOut.Style"/> has this name; empty ones play when no such recording is there.</summary>
    public string Style = "";

    /// <summary>How often this one is drawn compared with its neighbours.</summary>
    public float Weight = 1;

    /// <summary>Slowest and fastest speed; one between them is drawn for each play.</summary>
    public Vector2 Pitch = Vector2.One;

    public bool Loop;

    /// <summary>Starts anywhere in the recording, so that two equal loops don't run in step.</summary>
    public bool RandomStart;

    public float FadeIn;
    public float FadeOut = 0.05f;
}
