using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Looks for soldiers that stand where their kind can't go, such as in the water.</summary>
public sealed class GroundAudit : UnitAudit
{
    private const double LONGEST = 2;

    /// <param name="unit">Not a flyer.</param>
    /// <param name="kind">Where it is.</param>
    public static bool IsOnGround(Unit unit, out TerrainKind kind)
    {
        kind = HomeIsland.Current!.KindAt(Core.Util.Vector3To2(unit.GetPosition()));
        TerrainKind allowed = unit.GetData().m_DeployElement switch
        {
            MovementElement.Land => TerrainKind.Walkable,
            MovementElement.Sea => TerrainKind.Sea,
            _ => ~TerrainKind.Wild,
        };
        return allowed.HasFlag(kind);
    }

    protected override void Check(Unit unit)
    {
        bool mayBeAnywhere = unit.GetData().m_MoveType == MoveType.Air || !unit.CanMove() || unit.IsMoving() || unit.IsInVehicle();
        if (Lasts(unit, "off its ground", !IsOnGround(unit, out TerrainKind kind) && !mayBeAnywhere, LONGEST))
            Note(unit, $"stands on {kind}");
    }
}
