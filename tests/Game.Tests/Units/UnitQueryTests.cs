/*
 * Places units with the helpers of UnitTest and checks what UnitQuery returns for them. A query
 * comes from the static UnitManager.GetQuery, gets its conditions through calls such as SetRange
 * or SetAlive, and runs at Exists, Query or SortedQuery. One test compares it with a second
 * UnitQuery that is built directly on the unit list. The squad test reads the registry itself.
 */
namespace Ironvale.Game.Tests;

/// <summary>Which units a query finds, and that the spatial index changes nothing but its cost.</summary>
public sealed class UnitQueryTests : UnitTest
{
    /// <summary>
    /// The target's radius of 1 counts. The cone opens 45 degrees to each side, and both (2.6, 1.5)
    /// and (8.66, 5) lie 60 degrees off its axis: at distance 3 the body covers 19 degrees more and
    /// reaches in, at distance 10 less than 6. Sideways the capsule ends at .5 + 1 = 1.5, between
    /// the cases 1.4 and 1.6.
    /// </summary>
    [Theory]
    [InlineData("range", 4.90f, 0, true)]
    [InlineData("range", 4.92f, 0, false)]
    [InlineData("cone", 5, 5, true)]
    [InlineData("cone", 2.6f, 1.5f, true)]
    [InlineData("cone", 8.66f, 5, false)]
    [InlineData("cone", 0, -5, false)]
    [InlineData("capsule", 1.4f, 5, true)]
    [InlineData("capsule", 1.6f, 5, false)]
    [InlineData("capsule", 0, 11.8f, true)]
    [InlineData("capsule", 0, 12, false)]
    [InlineData("capsule", 0, -1.6f, false)]
    public void A_body_that_reaches_into_the_shape_is_found(string shape, float x, float z, bool isFound)
    {
        Unit searcher = AddUnit(Team.Attacker), target = AddUnit(Team.Defender, x, z, radius: 1);
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(Team.Attacker);
        // The cone's direction points steeply upwards, yet the cases expect it to act as +Z, so
        // height must not count.
        if (shape == "range")
            query.SetRange(3, searcher);
        else if (shape == "cone")
            query.SetCone(90, Vector3.Zero, new Vector3(0, 3, 1));
        else
            query.SetCapsule(Vector3.Zero, Vector3.UnitZ, 10, .5f);

        Assert.Equal(isFound ? target : null, query.Exists());
    }

    [Fact]
    public void Conditions_combine_and_are_gone_from_the_next_query()
    {
        Unit whole = AddUnit(Team.Attacker), hurt = AddUnit(Team.Attacker, x: 2), dented = AddUnit(Team.Attacker, x: 3, armor: 20);
        Unit dead = AddUnit(Team.Attacker), house = AddUnit(Team.Defender, x: 9, card: new BuildingData());
        // Ten damage costs hurt and house health, but dented only armour, because its 20 points
        // absorb the hit.
        Array.ForEach([hurt, dented, house], static unit => Strike(null, unit, 10));
        Strike(null, dead, 100);
        whole.GetTargetable().SetTargetable(false);

        Assert.Equal([hurt], Find(static query => query.CanHealHealth()));
        Assert.Equal([dented], Find(static query => query.CanHealArmor()));
        Assert.Equal([dead], Find(static query => query.SetAlive(false)));
        Assert.Equal([hurt, dented, house], Find(static query => query.ValidTarget()));
        Assert.Equal([whole, hurt, dented], Find(static query => query.IsHumanoid()));
        // Dead is allowed by its ID and still missing: a query finds the living unless
        // SetAlive(false) is set.
        Assert.Equal([house], Find(query => Array.ForEach([dead.GetID(), house.GetID()], query.AddAllowedID)));
        Assert.Equal([whole, hurt], UnitManager.GetQuery().Query(2));
        // From x = 4 the distances are 1 for dented, 2 for hurt and 4 for whole, so the limit of 2
        // cuts off whole.
        Assert.Equal([dented, hurt], UnitManager.GetQuery().SortedQuery(new Vector3(4, 0, 0), 2));
    }

    [Fact]
    public void The_index_finds_what_a_full_walk_finds_while_units_move_come_and_go()
    {
        var walk = new UnitQuery(Units.GetUnitList());
        for (int round = 0; round < 60; round++)
        {
            for (int i = 0; i < 4; i++)
                AddUnit(Team.Defender, radius: Rng.Shared.Float(.3f, 4));
            World.DestroyNow(Units.GetUnitList()[Rng.Shared.Int(0, Units.GetUnitList().Count)]?.Object);
            foreach (Unit? unit in Units.GetUnitList())
                unit?.Transform.Position = Rng.Shared.InSphere() * 130;
            Host.Step(1 / 30.0);

            Vector3 center = Rng.Shared.InSphere() * 130;
            float range = Rng.Shared.Float(0, 60);
            // This query is reused in each round, so the range of the round before has to go
            // first.
            walk.Clear();
            walk.SetRange(range, center);
            Assert.Equal(walk.Query(), Find(query => query.SetRange(range, center)));
        }
    }

    [Fact]
    public void A_squad_lists_its_living_members_in_slot_order()
    {
        Unit gone = AddUnit(Team.Attacker), second = AddUnit(Team.Attacker), fallen = AddUnit(Team.Attacker), other = AddUnit(Team.Attacker);
        Array.ForEach([gone, second, fallen], static unit => unit.SetSquad(1));
        other.SetSquad(2);
        Assert.Equal([gone, second, fallen], Units.GetSquad(1));

        World.DestroyNow(gone.Object);
        Strike(null, fallen, 100);
        Unit reinforcement = AddUnit(Team.Attacker);
        // The reinforcement has no squad at this moment, so the list is empty although a unit with
        // NO_SQUAD exists.
        Assert.Empty(Units.GetSquad(Unit.NO_SQUAD));
        reinforcement.SetSquad(1);

        // The reinforcement joined last but comes first, because it took the list slot that the
        // destroyed unit left.
        Assert.Equal([reinforcement, second], Units.GetSquad(1));
    }

    private static List<Unit> Find(Action<UnitQuery> setUp)
    {
        UnitQuery query = UnitManager.GetQuery();
        setUp(query);
        return query.Query();
    }
}
