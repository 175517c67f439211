namespace Ironvale.ContentBuild.Sound;

/// <summary>How one sound is made and played.</summary>
public sealed class SoundRecipe
{
    /// <summary>Struck once at <see cref="Note"/>.</summary>
    public Layer[] Layers = [];
    public string Note = "C4";

    /// <summary>Played by instruments.</summary>
    public Part[] Parts = [];

    /// <summary>Beats a minute; at 60 a beat is a second.</summary>
    public float Tempo = 60;

    /// <summary>Share by which every second step of half a beat comes late.</summary>
    public float Swing;

    /// <summary>Beats after which the sound begins again; 0 for one that ends.</summary>
    public float Loop;

    /// <summary>Named pieces of notes.</summary>
    public Dictionary<string, string> Patterns = [];

    /// <summary>Share and size of the room around the sound.</summary>
    public float Room;
    public float RoomSize = 0.5f;

    /// <summary>How many slightly different recordings are made.</summary>
    public int Takes = 1;

    /// <summary>Semitones by which the takes differ at random.</summary>
    public float Spread;

    /// <summary>Decibels compared with the others of the sheet.</summary>
    public float Level;

    /// <summary>Samples a second.</summary>
    public int Rate = 48000;

    public float[] Pitch = [1, 1];
    public int Voices = 4;
    public float Gap;
    public float FadeIn;
    public float FadeOut = 0.05f;
    public bool RandomStart;
}
