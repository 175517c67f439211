namespace Ironvale.ContentBuild.Sound;

/// <summary>Describes how one sound is synthesized and played.</summary>
public sealed class SoundRecipe
{
    /// <summary>Played once at <see cref="Note"/>.</summary>
    public Layer[] Layers = [];
    public string Note = "C4";

    /// <summary>Played by instruments.</summary>
    public Part[] Parts = [];

    /// <summary>Beats per minute.</summary>
    public float Tempo = 60;

    /// <summary>The fraction by which every off-beat eighth is delayed.</summary>
    public float Swing;

    /// <summary>The loop length in beats; 0 for a one-shot sound.</summary>
    public float Loop;

    /// <summary>Named note sequences.</summary>
    public Dictionary<string, string> Patterns = [];

    /// <summary>The amount and size of the reverb.</summary>
    public float Room;
    public float RoomSize = 0.5f;

    /// <summary>How many slightly different recordings are made.</summary>
    public int Takes = 1;

    /// <summary>Semitones by which the takes differ at random.</summary>
    public float Spread;

    /// <summary>Decibels relative to the sheet's loudness.</summary>
    public float Level;

    /// <summary>The sample rate in hertz.</summary>
    public int Rate = 48000;

    public float[] Pitch = [1, 1];
    public int Voices = 4;
    public float Gap;
    public float FadeIn;
    public float FadeOut = 0.05f;
    public bool RandomStart;
}
