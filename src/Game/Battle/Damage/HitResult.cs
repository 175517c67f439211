namespace Ironvale.Game;

/// <summary>What became of a hit; one hit can have several results.</summary>
public enum HitResult
{
    None,

    /// <summary>An armour-piercing attack met armour.</summary>
    Effective,
    Armored,
    Miss,
}
