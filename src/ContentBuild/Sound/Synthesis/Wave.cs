namespace Ironvale.ContentBuild.Sound;

/// <summary>What a layer is made of before it is filtered.</summary>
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

    /// <summary>Single grains at random, as many a second as the layer's pitch says: crackling, gravel, paper.</summary>
    Grains,

    /// <summary>A plucked string.</summary>
    Pluck,

    /// <summary>Something that was struck and rings on in its own partials.</summary>
    Struck,

    /// <summary>Vocal cords; needs vowels to become a voice.</summary>
    Cords,
}
