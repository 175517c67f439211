namespace Ironvale.Rules;

/// <summary>The crates with their own rules, in ascending order; each is named like its crate.</summary>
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
