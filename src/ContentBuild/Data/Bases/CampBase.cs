namespace Ironvale.ContentBuild.Data;

/// <summary>The base of a camp or challenge, which both sides defend with their own twins of the same buildings.</summary>
/// <param name="MapID">The name of its template.</param>
/// <param name="Buildings">Ironvale's; Skarn's have the same names with S in front.</param>
public sealed record CampBase(string MapID, int HQ, IReadOnlyList<PlacedBuilding> Buildings);
