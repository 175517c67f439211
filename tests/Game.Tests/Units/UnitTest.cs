/*
 * Gives derived tests a UnitManager and two helpers: AddUnit builds a scene object, registers a
 * unit on it and hands it to the registry, and Strike sends a hit through HitManager.
 */
namespace Ironvale.Game.Tests;

/// <summary>A registry with bare units that have no behaviours, and no design data.</summary>
public abstract class UnitTest : GameTest
{
    /// <summary>
    /// Counts down, so the test units get the IDs -1, -2 and so on.
    /// </summary>
    private int m_LastID;

    protected UnitTest()
    {
        DBManager.Source = new EmptySheets();
        Units = World.Create("Units").Add<UnitManager>();
    }

    protected UnitManager Units { get; }

    protected Unit AddUnit(
        Team team, float x = 0, float z = 0, float radius = .5f, int health = 100, int armor = 0, UnitData? card = null,
        BaseTargetingSO? targeting = null, bool canMove = false)
    {
        SceneObject home = World.Create($"Unit{--m_LastID}");
        home.Transform.Position = new Vector3(x, 0, z);
        home.Add<CapsuleCollider>().Radius = radius;
        if (canMove)
            home.Add<PathfindingAI>();
        if (targeting != null)
            home.Add<TargetingBehviour>().m_TargetingSO.m_Reference = targeting;
        card ??= new SoldierData { m_Name = "Troop_Test", m_FullName = "Troop_Test01", m_DeployElement = MovementElement.Land };
        // Overwrites the health of a card that the caller passed in, so a card shared by two units
        // ends up with the later value.
        card.m_HP = health;
        TunableHandle handle = TunableHandle.Create(DBManager.Tables, card, 0);
        // Armour goes into this unit's own handle and not onto the card.
        handle.Merge(new Rules.Tuning { ["ArmorHP"] = new TunableValue(armor) });
        // A BuildingData card also gets a SoldierUnit; what tells a building apart here is its
        // card.
        Unit unit = home.Add<SoldierUnit>();
        unit.Register(m_LastID, team, Unit.NO_SQUAD, card, handle);
        Units.Add(unit);
        return unit;
    }

    protected static Hit Strike(Unit? giver, Unit taker, float damage, AttackProperties properties = AttackProperties.None)
    {
        var hit = new Hit(giver, taker, new AttackInfo(damage) { m_AttackProperties = properties });
        HitManager.ApplyHit(hit);
        return hit;
    }
}
