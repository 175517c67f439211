using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Where the members of a squad stand when it is deployed.</summary>
public static class UnitFormation
{
    /// <summary>Unit directions for squads of one to five; larger squads form a ring.</summary>
    private static readonly Vector3[][] s_Formations =
    [
        [Vector3.Zero],
        [new(1, 0, 0), new(-1, 0, 0)],
        [new(0, 0, -1), new(.866f, 0, .5f), new(-.866f, 0, .5f)],
        [new(.707f, 0, .707f), new(-.707f, 0, .707f), new(-.707f, 0, -.707f), new(.707f, 0, -.707f)],
        [Vector3.Zero, new(.707f, 0, .707f), new(-.707f, 0, .707f), new(-.707f, 0, -.707f), new(.707f, 0, -.707f)],
    ];

    /// <summary>The offset of one member from the squad's position, in world axes.</summary>
    public static Vector3 GetSquadOffset(int id, int instances, int index)
    {
        if (instances <= 1)
            return Vector3.Zero;
        float angle = 360f / instances * index;
        Vector3 direction = instances > s_Formations.Length ? new Vector3(Util.Cos(angle), 0, -Util.Sin(angle)) : s_Formations[instances - 1][index];
        float halfSpacing = (UnitLoader.Current?.GetExtents(id).X ?? 1) + (CombatDestinationFind.SOLDIER_OFFSET / 2);
        return direction * halfSpacing / Util.Sin(180f / instances);
    }
}
