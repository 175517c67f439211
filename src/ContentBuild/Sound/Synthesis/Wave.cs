namespace Ironvale.ContentBuild.Sound;

/// <summary>The source of a layer, before filtering.</summary>
public enum Wave
{
    Sine,
    Triangle,
    Saw,
    Pulse,

    /// <summary>Even noise: air, spray, friction.</summary>
    White,

    /// <summary>Softer noise, as of rain and cloth.</summary>
    Pink,

    /// <summary>Deep noise, as of surf and far thunder.</summary>
    Brown,

    /// <summary>Random grains, as many per second as the layer's pitch: crackling, gravel, paper.</summary>
    Grains,

    /// <summary>A plucked string.</summary>
    Pluck,

    /// <summary>A struck object that rings with its own partials.</summary>
    Struck,

    /// <summary>Vocal cords; needs vowels to become a voice.</summary>
    Cords,
}
