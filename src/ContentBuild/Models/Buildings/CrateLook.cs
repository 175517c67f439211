namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>What tells one reward crate from another.</summary>
/// <param name="Rank">Grows with the value: from 0 for plain boxes to 5.</param>
/// <param name="Body">The colour of the walls and the lid.</param>
/// <param name="Metal">The colour of the fittings.</param>
/// <param name="Strap">The colour of the straps.</param>
/// <param name="Lining">The colour of the cloth inside.</param>
/// <param name="IsMetal">Whether the walls and the lid are of metal, not of painted wood.</param>
/// <param name="HasStar">Wears a star in place of the lock, as heroes do.</param>
/// <param name="Ornament">Stands on the lid of a plain box, so that its outline differs from the others'; gets the colour of the fittings.</param>
internal sealed record CrateLook(
    int Rank, Vector3 Body, Vector3 Metal, Vector3 Strap, Vector3 Lining, bool IsMetal = false, bool HasStar = false,
    Action<MeshBuilder, Vector3>? Ornament = null);
