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

    /// <summary>A filled ring with dark edges.</summary>
    Disc,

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

    /// <summary>The stroke of a blow, which ends at the top of the texture.</summary>
    Gash,

    /// <summary>A star with a white core, where something hits.</summary>
    Strike,

    /// <summary>A disc with a firm edge.</summary>
    Spot,

    /// <summary>A disc that fades from its middle to its rim. It covers the ground, whose colour would tint added light.</summary>
    Heat,

    /// <summary>A shot along the texture: a hot head whose tail narrows and breaks up, in a soft glow of its color.</summary>
    Comet,

    /// <summary>For lines and trails: a hot core in a soft glow of its color.</summary>
    Beam,

    /// <summary>A puff of smoke or steam, which wears away into wisps as its opacity falls.</summary>
    Cloud,

    /// <summary>The same, low and wide.</summary>
    Dust,

    /// <summary>A fireball, which turns to smoke and is gone at the end of its particle's life.</summary>
    Fire,

    /// <summary>The same for the greatest one: its head rises on a stem. It must stand upright.</summary>
    Mushroom,

    /// <summary>
    /// Soup that slops over. It is the first of the borders, whose copies stand side by side around an area (<see cref="ParticleLook.Border"/>).
    /// Borders and fillings follow each other up to the end, in this order.
    /// </summary>
    BorderBroth,

    /// <summary>Fog.</summary>
    BorderClouds,

    /// <summary>Notes of music.</summary>
    BorderNotes,

    /// <summary>Dashes of light.</summary>
    BorderBeams,

    /// <summary>The stripes of an envelope.</summary>
    BorderAirMail,

    /// <summary>A twisted rope.</summary>
    BorderRope,

    /// <summary>Little flags on a string.</summary>
    BorderPennants,

    /// <summary>Arcs that run outwards, from a loudspeaker.</summary>
    BorderSound,

    /// <summary>The firm's chevrons, in red ink.</summary>
    BorderChevrons,

    /// <summary>Gold coins.</summary>
    BorderCoins,

    /// <summary>Stars of a poor rating.</summary>
    BorderStars,

    /// <summary>A spark that jumps.</summary>
    BorderZigzag,

    /// <summary>Index cards.</summary>
    BorderTabs,

    /// <summary>The scale of an optical instrument.</summary>
    BorderTicks,

    /// <summary>The ring that a cup leaves.</summary>
    BorderCoffee,

    /// <summary>A riveted plate.</summary>
    BorderRivets,

    /// <summary>Forms that lie on each other.</summary>
    BorderSheets,

    /// <summary>Waves with foam.</summary>
    BorderSurf,

    /// <summary>The lights around a stage.</summary>
    BorderBulbs,

    /// <summary>The marks of a clock.</summary>
    BorderHours,

    /// <summary>The wire of a telephone.</summary>
    BorderCord,

    /// <summary>The torn edge of a receipt.</summary>
    BorderReceipt,

    /// <summary>A chain of steel.</summary>
    BorderChain,

    /// <summary>Nailed boards.</summary>
    BorderPlanks,

    /// <summary>An unbroken band with dark edges, around what will be struck.</summary>
    BorderBand,

    /// <summary>A soft glow that fades inwards, around what a spell reaches.</summary>
    BorderHaze,

    /// <summary>The first of the signs within areas. Heals.</summary>
    SignCross,

    /// <summary>Makes them faster by a song.</summary>
    SignNote,

    /// <summary>Finds who hides.</summary>
    SignEye,

    /// <summary>Hides those within.</summary>
    SignVeil,

    /// <summary>Calls squads or sends them.</summary>
    SignUp,

    /// <summary>A single star out of five.</summary>
    SignStar,

    /// <summary>Cuts off the power.</summary>
    SignBolt,

    /// <summary>Takes money.</summary>
    SignCoin,

    /// <summary>Something heavy comes down here.</summary>
    SignBang,

    /// <summary>Something shoots here.</summary>
    SignAim,

    /// <summary>Buries them in paperwork.</summary>
    SignForm,

    /// <summary>Slows them down with water.</summary>
    SignWave,

    /// <summary>Puts them to sleep.</summary>
    SignSleep,

    /// <summary>The first of the fillings of areas: streaks of wind or fog.</summary>
    FillingSwirl,

    /// <summary>The same streaks in a haze.</summary>
    FillingFog,

    /// <summary>Rings on a liquid.</summary>
    FillingRipples,

    /// <summary>The face of a clock.</summary>
    FillingDial,

    /// <summary>Jagged lines from the middle to the rim.</summary>
    FillingCracks,

    /// <summary>Slanting stripes: something will come down here.</summary>
    FillingStripes,

    /// <summary>A wash of paint with petals along its rim, in which somebody is helped.</summary>
    FillingBloom,

    /// <summary>The same with teeth that point inwards, in which somebody is harmed.</summary>
    FillingFangs,

    /// <summary>A ragged splash around the feet of somebody who is harmed.</summary>
    FillingSplash,

    /// <summary>Petals around the feet of somebody who is helped.</summary>
    FillingPetals,

    /// <summary>The same splash around the plot of a building.</summary>
    FillingFrame,
}
