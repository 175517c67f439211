namespace Ironvale.Engine;

/// <summary>The built-in textures of particles, lines and trails.</summary>
public enum EffectStyle
{
    /// <summary>A soft dot of light; additive.</summary>
    Glow,

    /// <summary>A star of thin uneven spikes around a small white core.</summary>
    Flash,

    /// <summary>A ring that fades inwards, like a shock wave. It covers the ground, whose colour would tint added light.</summary>
    Wave,

    /// <summary>A disc with a short soft rim.</summary>
    Mist,

    /// <summary>A splash with a dark edge.</summary>
    Stain,

    /// <summary>A flat splash with thin arms, in one of several forms.</summary>
    Splash,

    /// <summary>The same on a wall, where it runs down.</summary>
    Drip,

    /// <summary>A thin circle around a faint fill.</summary>
    Circle,

    /// <summary>A thin rim around hardly any fill.</summary>
    Area,

    /// <summary>A rim of round petals, for those it helps.</summary>
    Petals,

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

    /// <summary>A thin ring with dark edges around a faint fill, with a soft shadow in its middle.</summary>
    Disc,

    /// <summary>A wreath of leaves with dark edges.</summary>
    Laurel,

    /// <summary>The four corners of a square, with dark edges.</summary>
    Corners,

    /// <summary>An arrowhead that points up, with dark edges.</summary>
    Chevron,

    /// <summary>A note of music with a dark outline.</summary>
    Note,

    /// <summary>A burn in two tones with jagged edges.</summary>
    Scorch,

    /// <summary>Spikes of fire that shoot from the top of the texture, in their own colours.</summary>
    Spray,

    /// <summary>The print of a rubber stamp.</summary>
    Seal,

    /// <summary>Electricity that jumps out from one middle, with a white core.</summary>
    Bolts,

    /// <summary>A glowing bit that leaves a short tail, in its own colours.</summary>
    Spark,

    /// <summary>A burning piece that leaves a short tail of smoke, in its own colours.</summary>
    Brand,

    /// <summary>The stroke of a blow, which ends at the top of the texture.</summary>
    Gash,

    /// <summary>A firm crescent with a dark edge, which a blade cuts towards the top of the texture.</summary>
    Slash,

    /// <summary>A narrow fan of sparks with white cores and dark edges, which a shot strikes at the top of the texture.</summary>
    Ricochet,

    /// <summary>Small shaded billows with a white core in a soft glow, where something hits.</summary>
    Impact,

    /// <summary>A white-hot star of uneven points with a coloured rim and a dark edge, where a blow lands.</summary>
    Contact,

    /// <summary>A shaded shard of wood with a dark edge, pointed at the top of the texture.</summary>
    Splinter,

    /// <summary>A shaded lump of stone with a dark edge.</summary>
    Chip,

    /// <summary>A torn and folded piece of paper with a dark edge.</summary>
    Shred,

    /// <summary>A wet drop with a dark edge and a glint, which flies towards the top of the texture.</summary>
    Drop,

    /// <summary>A disc that fades from its middle to its rim. It covers the ground, whose colour would tint added light.</summary>
    Heat,

    /// <summary>The way of a shot along the texture, for lines and trails: a hot head, behind which strands of light fade.</summary>
    Comet,

    /// <summary>A burning lump with a dark edge, which flies towards the start of the texture, for lines.</summary>
    Ember,

    /// <summary>For lines and trails: a hot core in a soft glow of its color.</summary>
    Beam,

    /// <summary>A puff of smoke or steam, which wears away into wisps as its opacity falls.</summary>
    Cloud,

    /// <summary>The same, low and wide.</summary>
    Dust,

    /// <summary>A fireball, which turns to smoke and is gone at the end of its particle's life.</summary>
    Fire,

    /// <summary>The same, which rises high.</summary>
    TallFire,

    /// <summary>The same, low and wide.</summary>
    WideFire,

    /// <summary>A small one of two or three lobes.</summary>
    SmallFire,

    /// <summary>A low, uneven heap of fire on the ground, which cools to smoke and wears away.</summary>
    LowFire,

    /// <summary>Earth that is thrown up, tears into clumps and falls back. It stands at the lower edge of its square.</summary>
    Earth,

    /// <summary>
    /// An unbroken band with dark edges, around what will be struck. It is the first of the borders (<see cref="ParticleLook.Border"/>), which fillings
    /// follow up to the end, in this order.
    /// </summary>
    BorderBand,

    /// <summary>A soft glow that fades inwards, around where somebody lands.</summary>
    BorderHaze,

    /// <summary>The first of the fillings of areas, slanting stripes: something will come down here.</summary>
    FillingStripes,

    /// <summary>A ragged splash around the feet of somebody who is harmed.</summary>
    FillingSplash,

    /// <summary>Petals around the feet of somebody who is helped.</summary>
    FillingPetals,

    /// <summary>The same splash around the plot of a building.</summary>
    FillingFrame,
}
