namespace Ironvale.ContentBuild.Data;

/// <summary>The base of a camp or challenge, which exists for both factions with corresponding buildings.</summary>
/// <param name="MapID">The name of its template.</param>
/// <param name="Buildings">Ironvale's; Skarn's have the same names with S in front.</param>
/// <param name="Script">The tutorial chunk that stages a battle on it, or null.</param>
public sealed record CampBase(string MapID, int HQ, IReadOnlyList<PlacedBuilding> Buildings, string? Script);
