namespace Ironvale.Game.Island;

/// <summary>What grows on one square of an island, as one shape.</summary>
/// <param name="Stamp">Differs when other plants grow there.</param>
/// <param name="Shape">None when it is the same as before.</param>
internal readonly record struct PlantBed((int X, int Z, bool HasShadow) Place, int Stamp, Mesh? Shape);
