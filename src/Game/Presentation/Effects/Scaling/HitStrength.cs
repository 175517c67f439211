namespace Ironvale.Game;

/// <summary>How much of a hit one has to see from afar.</summary>
public enum HitStrength
{
    /// <summary>Small arms, which are as small as the distance makes them.</summary>
    Shot,

    /// <summary>Blows by hand.</summary>
    Blow,

    /// <summary>Heavy shells, mines and wrecking vehicles.</summary>
    Blast,
}
