namespace Ironvale.Engine;

/// <summary>The built-in textures of particles, lines and trails.</summary>
public enum EffectStyle
{
    /// <summary>A soft dot of light; additive.</summary>
    Glow,

    /// <summary>A dot of light with four rays; additive.</summary>
    Flash,

    /// <summary>A ring that fades inwards, like a shock wave. It covers the ground, whose colour would tint added light.</summary>
    Wave,

    /// <summary>A disc with a short soft rim.</summary>
    Mist,

    /// <summary>A ragged blot, for scorch marks and splashes.</summary>
    Stain,

    /// <summary>A thin circle around a faint fill.</summary>
    Circle,

    /// <summary>A thin rim around hardly any fill.</summary>
    Area,

    /// <summary>A rim with teeth that point inwards, at those it harms.</summary>
    Teeth,

    /// <summary>A rim of round petals, for those it helps.</summary>
    Petals,

    /// <summary>A painted sun within a firm rim, whose middle is clear.</summary>
    Rays,

    /// <summary>Four thick arcs, like a gun sight.</summary>
    Brackets,

    /// <summary>A plus sign.</summary>
    Plus,

    /// <summary>A star with four points; it covers what is behind it.</summary>
    Star,

    /// <summary>Shallow water with a dark edge and a glint, which lies on the ground.</summary>
    Puddle,

    /// <summary>A soft rectangle, half as deep as wide: the shadow of a box.</summary>
    Shade,

    /// <summary>A ring broken into six arcs, with dark edges and a faint fill.</summary>
    Dashes,

    /// <summary>A filled ring with dark edges.</summary>
    Disc,

    /// <summary>The four corners of a square, with dark edges.</summary>
    Corners,

    /// <summary>A note of music with a dark outline.</summary>
    Note,

    /// <summary>A burn in two tones with jagged edges.</summary>
    Scorch,

    /// <summary>A star of uneven spikes, white-hot within, orange at its soft tips and in its glow: something hits or goes off.</summary>
    Burst,

    /// <summary>Tongues of fire that shoot from the top of the texture: white-hot within, and in the particle's colour around that.</summary>
    Spray,

    /// <summary>The wake of a blade that was swung from the right to the left.</summary>
    Swing,

    /// <summary>The print of a rubber stamp.</summary>
    Seal,

    /// <summary>Electricity that jumps out from one middle, with a white core.</summary>
    Bolts,

    /// <summary>A glowing bit that leaves a short tail, in its own colours.</summary>
    Spark,

    /// <summary>A cut that a blade leaves, with a white core.</summary>
    Gash,

    /// <summary>Something is hit: a firm star with a white core, whose longest spike points to the bottom of the texture.</summary>
    Strike,

    /// <summary>A disc with a firm edge.</summary>
    Spot,

    /// <summary>A disc that fades from its middle to its rim. It covers the ground, whose colour would tint added light.</summary>
    Heat,

    /// <summary>A shot along the texture: a hot head whose tail narrows and breaks up, in a soft glow of its color.</summary>
    Comet,

    /// <summary>For lines and trails: a hot core in a soft glow of its color.</summary>
    Beam,

    /// <summary>A billow of smoke, dust or steam, which tears as its opacity falls.</summary>
    Cloud,

    /// <summary>A billow of fire, which cools and tears as its opacity falls.</summary>
    Fire,
}
