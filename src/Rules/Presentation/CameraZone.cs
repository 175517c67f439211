namespace Ironvale.Rules;

/// <summary>The areas with their own camera bounds; the last digit grows with the unlocked land.</summary>
public enum CameraZone
{
    None = 0,
    BraskPlayerBaseZone1 = 10,
    BraskPlayerBaseZone2,
    BraskPlayerBaseZone3,
    SkarnPlayerBaseZone1 = 20,
    SkarnPlayerBaseZone2,
    SkarnPlayerBaseZone3,
    OutpostZone1 = 30,
    OutpostZone2,
    OutpostZone3,
    SeaOutpostZone1 = 40,
    SeaOutpostZone2,
    SeaOutpostZone3,
    EnemyHQZone1 = 50,
    EnemyHQZone2,
    EnemyHQZone3,
    WorldMap1 = 60,
    WorldMap2,
    WorldMap3,
}
