namespace Ironvale.Game;

/// <summary>Releases a unit from a building, once, when an enemy comes into range.</summary>
public class SpawnSingleAction2 : BaseSpawnAction
{
    private const float GROUND_RADIUS = 10;

    protected bool m_Spawned;

    [Authored, Joint] private string m_SpawnLocator = "";
    [Authored, Joint] private string m_ExitLocator = "";

    public override float EngageDistance => AttackRange;

    /// <summary>Nobody is left inside to come out.</summary>
    public bool IsEmpty => m_Spawned || !IsAllowed;

    public override bool CanDoAction(Unit? target) => !m_Spawned && IsWorthSpawningFor(target);

    protected static int[] GarrisonDependencies(int id) => UnitDB.Get().GetUnitData(id) is { } card ? [card.GetID()] : [];

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (SpawnInside() is { } unit)
            SendOut(unit);
    }

    protected Unit? SpawnInside()
    {
        m_Spawned = true;
        Vector3 position = FindJoint(m_SpawnLocator).Position;
        if (Spawn(position, m_Transform.Rotation) is not { } unit)
            return null;
        m_Units = [unit];
        Alert(unit);
        unit.Transform.Position = position;
        return unit;
    }

    protected void SendOut(Unit unit) => ForceMoveAction2.GoTo(unit, FindGround(unit, FindExit(m_ExitLocator)));

    /// <summary>Takes the garrisoned card as the one to spawn; without one the action is disallowed.</summary>
    protected bool UseGarrison(int id, string warning)
    {
        UnitData? card = UnitDB.Get().GetUnitData(id);
        m_UnitID.SetName(card?.m_FullName ?? "");
        if (card != null)
        {
            Log.Info($"Using Garrisoned Unit: {card.m_FullName}");
            return true;
        }

        Log.Warning($"{Name} {warning} {id}");
        SetAllowed(false);
        return false;
    }

    /// <summary>The nearest ground on which a unit can stand: a pond or the sea may lie before the door.</summary>
    private static Vector3 FindGround(Unit unit, Vector3 point)
    {
        Vector2 place = Util.Vector3To2(point);
        return !Shore.IsValidDestination(place, 0, unit.GetData().m_DeployElement)
            && CombatDestinationFind.FindPosition(unit, place, 0, GROUND_RADIUS, arc: 360, nearToFar: true, out Vector2 ground)
                ? HeightManager.AdjustPosition2(ground)
                : point;
    }
}
