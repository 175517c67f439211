namespace Ironvale.ContentBuild.Sound;

/// <summary>One instrument's notes in a sound.</summary>
public sealed class Part
{
    /// <summary>Name of the instrument.</summary>
    public string With = "";

    /// <summary>See <see cref="Score"/>.</summary>
    public string Notes = "C4";

    /// <summary>Beats per token of the notes.</summary>
    public float Step = 1;

    /// <summary>Seconds before the first note.</summary>
    public float At;
    public float Level;
    public float Pan;

    /// <summary>The reverb send, relative to the other parts.</summary>
    public float Room = 1;

    /// <summary>Seconds by which a note may come early or late.</summary>
    public float Loose;
}
