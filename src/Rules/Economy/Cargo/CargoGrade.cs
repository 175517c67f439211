namespace Ironvale.Rules;

/// <summary>The crates with rules of their own, in rising order; each is named like its crate.</summary>
public enum CargoGrade
{
    None = -1,
    Free,
    Tutorial,
    Victory,
    Bronze,
    Silver,
    Gold,
    Titanium,
    Platinum,
}
