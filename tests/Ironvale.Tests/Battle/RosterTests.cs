/*
 * Measures cards in simulated battle and compares the results with what their data promises. Face
 * sets a card before a target with vast health, and the damage tests step the simulation and read
 * what that target has lost. They collect their faults in a list and assert once at the end, so
 * one run names each failing card. Between cards they clear the range and step on, since the next
 * card uses the same ground. The remaining tests spawn units directly and check deaths, linked
 * buildings and the ids that UnitManager hands out.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Every card's battle template, as the content build makes it, and the registry that spawns them.</summary>
public sealed class RosterTests : RangeTest
{
    /// <summary>
    /// Used both as the maximum health of a target that must outlast a measurement and as a blow
    /// meant to fell a unit in one strike.
    /// </summary>
    private const float ENDLESS_HEALTH = 1e6f;

    /// <summary>Level 1 of all cards with a weapon. A roof gun and its headquarters only work together.</summary>
    private static IEnumerable<UnitData> ArmedCards => SoldierDB.GetValues().Concat<UnitData>(BuildingDB.GetValues())
        .Where(static card => card.m_Level == 1 && card.CanAttack() && !card.m_Name.StartsWith("HQGun", StringComparison.Ordinal)
            && !(card is BuildingData building && building.IsHQ()));

    [Theory]
    [InlineData(0, 1.45f)]
    [InlineData(3, 2.3f)]
    public void Every_armed_card_finds_its_target_and_deals_about_the_damage_it_shows(int rank, float mostFactor)
    {
        const float SECONDS = 17;
        List<string> faults = [];
        foreach (UnitData card in ArmedCards.ToList())
        {
            Unit[] members = Face(card, rank, out Unit target);
            // Walking and aiming take a different time for each card, so the clock starts at the
            // first damage. The wait ends after ten simulated seconds; a card that never hits then
            // measures 0 and is listed as a fault.
            for (int frame = 0; frame < 10 * FramesPerSecond && DamageTo(target) == 0; frame++)
                Step(0);
            float before = DamageTo(target);
            Step(SECONDS);
            // Damage per second and member, as a share of the shown value: four soldiers with an
            // m_DPS of 10 who deal 680 in 17 seconds give 680 / 17 / 4 / 10 = 1.
            float factor = (DamageTo(target) - before) / SECONDS / members.Length / card.m_DPS;
            if (factor < .8f || factor > mostFactor)
                faults.Add($"{card.m_Name} deals {factor:P0}");
            TestRange.Clear();
            Step(2);
        }

        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void No_talent_costs_its_card_any_attacks()
    {
        List<string> faults = [];

        // The Interlude's understudy is worth the attack that it costs to call him.
        foreach (SoldierData card in ArmedCards.OfType<SoldierData>().Where(static card => card.m_Name != "Hero_Interlude").ToList())
        {
            // Each rank is compared with the one before it, with 5% of tolerance: if rank 1 deals
            // 1000, rank 2 must deal at least 950, and rank 3 at least 95% of what rank 2 dealt.
            float[] damage = [.. new[] { 1, 2, 3 }.Select(rank => MeasureUnderFire(card, rank))];
            if (damage[1] < .95f * damage[0] || damage[2] < .95f * damage[1])
                faults.Add($"{card.m_Name} deals {string.Join(", then ", damage)}");
        }

        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Fact]
    public void Every_card_falls_and_leaves_the_registry()
    {
        foreach (UnitData card in SoldierDB.GetValues().Concat<UnitData>(BuildingDB.GetValues()).Where(static card => card.m_Level == 1).ToList())
        {
            Unit unit = Spawn(card.m_FullName, card.IsBuilding() ? Team.Defender : Team.Attacker, PlaceOf(card))[0];
            Step(.1);
            Strike(unit, ENDLESS_HEALTH);
            Step(4);
            // A headquarters is exempt from having to leave the registry.
            Assert.True(UnitManager.Get()!.GetUnit(unit.GetID()) == null || card is BuildingData { m_Role: BuildingRole.HQ }, card.m_Name);
            TestRange.Clear();
        }
    }

    [Fact]
    public void Producers_add_their_health_to_their_store_and_fall_as_it_is_damaged()
    {
        // This pump stands 10 m from the store and is left out of the sum below, so the exact
        // comparison also proves that a distant pump adds nothing.
        Spawn("SBuild_OilProd01", Team.Defender, At(0, 10));
        Unit[] pumps = [.. Spawn("SBuild_OilProd01", Team.Defender, At(0, 3.5f)), .. Spawn("SBuild_OilProd01", Team.Defender, At(-3.5f, 0))];
        Unit store = Spawn("SBuild_OilStor01", Team.Defender, At(0, 0))[0];
        Step(.1);
        float whole = store.GetData().m_HP + pumps.Sum(static pump => pump.GetData().m_HP);
        Assert.Equal(whole, store.GetHealth().GetMaxHealth());
        Assert.DoesNotContain(pumps, BraskUtil.IsValidTarget);

        foreach ((float share, int standing) in new[] { (.7f, 2), (.6f, 1), (.4f, 1), (0, 0) })
        {
            // Strikes off just enough to leave the given share of the whole. With a whole of 1000
            // the blows are 300, 100, 200 and 400, and the pumps left standing are 2, 1, 1 and 0.
            Strike(store, store.GetHealth().GetCurrentHealth() - (share * whole));
            Step(.1);
            Assert.Equal(standing, pumps.Count(static pump => !pump.GetHealth().IsDead()));
        }
    }

    [Fact]
    public void The_wall_between_two_posts_is_made_of_units_that_outlast_a_post()
    {
        Unit west = Spawn("SDef_TankTrap01", Team.Defender, At(-3, 0))[0], east = Spawn("SDef_TankTrap01", Team.Defender, At(3, 0))[0];
        west.Get<TankTrapNetworkBehaviour>()!.Connect(east.Get<TankTrapNetworkBehaviour>());
        Step(.1);

        // Only the west post is struck. The five wall units counted below must still stand three
        // seconds later, when the post itself is gone.
        Strike(west, ENDLESS_HEALTH);
        Step(3);

        Assert.False(west.Exists());
        Assert.Equal(5, BuildingUnit.GetAllOnScreen().Count(static building => building.GetData().m_Name == "SDef_TrapWall"));
    }

    [Fact]
    public void Automatic_ids_skip_those_that_are_taken_or_reserved_and_none_is_given_twice()
    {
        UnitManager units = UnitManager.Get()!;
        int first = Spawn("Training_Dummy01", Team.Defender, At(0, 0))[0].GetID();
        int? SpawnAs(int id) => units.SpawnSingle(At(0, 0), default, NameId.Of("Training_Dummy01"), 0, Team.Defender, instanceID: id)?.GetID();
        units.ReserveID(first - 2);

        // An id of 0 asks for an automatic one, and these count downwards. With first = 100, 98 is
        // reserved: asking for 99 gives 99, automatic skips 99 and 98 and gives 97, asking for 98
        // by name still works, and 100 is taken, so nothing is spawned and one error is logged.
        Assert.Equal([first - 1, first - 3, first - 2, null], new[] { first - 1, 0, first - 2, first }.Select(SpawnAs));

        Assert.Contains("duplicate ID", Assert.Single(Errors), StringComparison.Ordinal);
        Errors.Clear();
    }

    /// <returns>The damage that a squad deals in the first 20 seconds.</returns>
    private float MeasureUnderFire(UnitData card, int rank)
    {
        Unit[] members = Face(card, rank, out Unit target);
        for (int second = 0; second < 20; second++)
        {
            Step(1);
            // One point a second keeps each member under fire, for talents that answer to being
            // hit.
            foreach (Unit member in members)
                Strike(member, 1);
        }

        float damage = DamageTo(target);
        TestRange.Clear();
        Step(2);
        return damage;
    }

    private static Vector3 PlaceOf(UnitData card) => card.m_DeployElement == MovementElement.Sea ? TestRange.Offshore : At(0, 0);

    /// <summary>Puts a card before a harmless target that it can hit; soldiers that can walk start out of range.</summary>
    private Unit[] Face(UnitData card, int rank, out Unit target)
    {
        Vector3 place = PlaceOf(card);
        // With a range of 6, a card that can move starts 10 m away and has to walk up, while one
        // that cannot move starts exactly at its range.
        float distance = card.m_Speed > 0 ? card.m_AtkRng + 4 : card.m_AtkRng;
        string victim = card.m_TargetType == TargetType.Air ? "Air_Gull01" : "Training_Dummy01";
        target = SpawnWith(victim, card.IsBuilding() ? Team.Attacker : Team.Defender, place + new Vector3(0, 0, distance));
        target.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Unit[] members = Spawn(card.m_FullName, card.IsBuilding() ? Team.Defender : Team.Attacker, place, rank);
        // A card with a PowerAction2 is connected to a dynamo of its own, 4 m to the side.
        if (members[0].GetAction<PowerAction2>() is { } client)
            client.Power(Spawn("BBuild_Dynamo01", Team.Defender, place + new Vector3(4, 0, 0))[0].Get<PowerServerBehaviour>()!);
        return members;
    }
}
