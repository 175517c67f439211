namespace Ironvale.ContentBuild.Data;

/// <summary>The base of a camp or challenge, which exists for both factions with corresponding buildings.</summary>
/// <param name="MapID">The name of its template.</param>
/// <param name="Buildings">Ironvale's; Skarn's have the same names with S in front.</param>
public sealed record CampBase(string MapID, int HQ, IReadOnlyList<PlacedBuilding> Buildings);
