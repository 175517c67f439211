namespace Ironvale.Game.Island;

/// <summary>The plants of one grid square, merged into one mesh.</summary>
/// <param name="Stamp">A hash of the plants.</param>
/// <param name="Shape">Null if unchanged.</param>
/// <param name="Rocks">Those that a boat can run into.</param>
/// <param name="Trees">Those that a person can stand behind.</param>
/// <param name="Trampled">Those that sink below whoever stands on them.</param>
internal readonly record struct PlantBed((int X, int Z, bool HasShadow) Place, int Stamp, Mesh? Shape, Spot[] Rocks, Spot[] Trees, Spot[] Trampled);
