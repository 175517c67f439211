/*
 * Follows units through their end: the announcement of a death, the castaway that flies off and
 * swims, wrecks and ruins, cheated deaths, and pilots who outlive their ride. Tests spawn units,
 * bring them down with oversized strikes and then watch the world for what is left. The beaten
 * trooper's Unit vanishes while a separate Castaway object carries his figure on, so checks after
 * the death have to look that object up.
 */
namespace Ironvale.Tests;

public sealed class DeathTests : RangeTest
{
    private const string DECKHAND = "Troop_Deckhand01";

    [Fact]
    public void A_beaten_trooper_is_announced_once_leaves_the_battle_and_floats_in_the_sea()
    {
        Unit trooper = Spawn(DECKHAND, Team.Attacker, At(0, 0))[0];
        int deaths = 0;
        DeathAction2.onDeath += (_, _) => deaths++;
        Strike(trooper, 1000);
        // This strike hits a trooper who is already beaten and must not raise a second
        // announcement.
        Strike(trooper, 1000);
        StepUntil(() => !trooper.Exists(), limit: 2);
        Assert.Equal(1, deaths);

        // Leaves time for the flight to end in the water.
        Step(4);
        Castaway castaway = World.First<Castaway>()!;
        Assert.True(Shore.IsPointOnWater(castaway.Transform.Position));
        Assert.Equal(HeightManager.WATER_HEIGHT, castaway.Transform.Position.Y, 0.1);
        StepUntil(() => !castaway.KeepAlive(), limit: 10);
    }

    [Fact]
    public void The_beaten_are_darker_than_fighters_until_they_swim()
    {
        Unit trooper = Spawn(DECKHAND, Team.Attacker, At(0, 0))[0];
        // Read before the strike, as the reference for both later colours.
        Color fighting = PaintOf(trooper.Object);
        Strike(trooper, 1000);
        // While no castaway exists the expression is null, which is not equal to true, so the wait
        // goes on.
        StepUntil(static () => World.First<Castaway>()?.KeepAlive() == true, limit: 2);
        Castaway castaway = World.First<Castaway>()!;
        Assert.InRange(PaintOf(castaway.Object).R, 0, .8f * fighting.R);

        Step(4);
        Assert.Equal(fighting, PaintOf(castaway.Object));

        static Color PaintOf(SceneObject figure) =>
            figure.GetBelow<Animator>()!.Object.GetBelow<SkinnedRenderer>()!.Material!.GetColor(Shader.Property("_Color"));
    }

    [Fact]
    public void All_people_suffer_from_the_first_frame_of_their_flight()
    {
        // Picks the lowest level of each visible land unit that is not a vehicle, so new cards are
        // covered without a change here.
        SoldierData[] cards = [.. SoldierDB.GetValues().Where(static card =>
            card is { m_Level: 1, m_Hidden: false, m_DeployElement: MovementElement.Land } && card.m_Name.StartsWith("Veh_", StringComparison.Ordinal) == false)];
        // Lays the units out in rows of five, 3 apart: index 7 gives x = 7 % 5 * 3 - 6 = 0 and z =
        // 7 / 5 * 3 - 6 = -3.
        Unit[] people = [.. cards.SelectMany((card, i) => Spawn(card.m_FullName, Team.Attacker, At(i % 5 * 3 - 6, i / 5 * 3 - 6)))];
        Step(2);
        Array.ForEach(people, static person => Strike(person, 1e6f));
        int flights = 0;
        for (int i = 0; i < 2 * FramesPerSecond; i++)
        {
            // Advances by a single frame, so that the very first frame of a flight is checked as
            // well.
            Step(0);
            List<Castaway> beaten = World.All<Castaway>().FindAll(static castaway => castaway.KeepAlive());
            Assert.All(beaten, static castaway => Assert.InRange(castaway.Transform.FindDeep("bn_calm01")!.LocalScale.X, 0, .6f));
            flights = Math.Max(flights, beaten.Count);
        }

        // Assert.All passes on an empty list. Only this count proves that everybody was seen in
        // flight, and all at once in at least one frame.
        Assert.Equal(people.Length, flights);
    }

    [Fact]
    public void Repairs_do_not_bring_back_a_wreck()
    {
        Unit lumen = Spawn("Veh_Lumen01", Team.Attacker, At(0, 0))[0];
        Step(2);
        Strike(lumen, 1e5f);
        // Armour added after the end must not lift the health above zero again.
        lumen.GetHealth().AddArmor(10);
        Assert.True(lumen.GetHealth().IsDead());
    }

    [Theory]
    [InlineData("SBuild_HQ01")]
    [InlineData("BBuild_Outpost01")]
    public void A_headquarters_leaves_a_ruin_and_cheering_attackers(string card)
    {
        Unit headquarters = Spawn(card, Team.Defender, At(0, 0))[0];
        Unit trooper = Spawn(DECKHAND, Team.Attacker, At(0, -8))[0];
        // Enough health to outlast the headquarters' fire, since a fallen trooper could not cheer.
        trooper.GetHealth().SetMaxHealth(1e4f);
        Step(2);
        Strike(headquarters, 1e6f);
        Step(3);
        Assert.Single(World.All<SkinnedRenderer>(), static model => model.Name.StartsWith("Rubble", StringComparison.Ordinal));
        Assert.Equal(NameId.Of("Cheer"), trooper.GetAnimator()!.Current().Hash);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Death_is_cheated_only_as_often_as_allowed(bool isAnimated)
    {
        // A probability of 1 takes chance out of the test.
        var cheat = Asset<CheatDeathPassive>(("m_Probability", 1f), ("m_HealthRestored", 30f));
        Unit unit = SpawnWith(DECKHAND, Team.Attacker, At(0, 0), isAnimated ? [cheat, Asset<CheatDeathAction2>(("m_StateName", "CheatDeath"))] : [cheat]);
        unit.GetHealth().SetMaxHealth(150);
        Step(0.1);
        Strike(unit, 100);
        Strike(unit, 100);
        Strike(unit, 100);
        Step(2);
        // The first strike leaves 150 - 100 = 50. The other two would kill but take nothing, and
        // the cheat adds its 30 just once: 50 + 30 = 80.
        Assert.Equal(80, unit.GetHealth().GetCurrentHealth());

        // A replay heals only by hits that were announced.
        Assert.Contains(Hits, static landed => landed.Hit.deltaHealth == 30);

        // On every frame, not only on those in which the spent passive happens to rest.
        for (int frame = 0; frame < 4; frame++, Step(0))
            Strike(unit, 20);
        // Four strikes of 20 use up the 80 exactly, so a second cheat would show as a unit still
        // alive.
        Assert.True(unit.GetHealth().IsDead());
    }

    [Fact]
    public void A_pilot_walks_to_its_seat_rides_unseen_and_gets_off_when_the_ride_is_wrecked()
    {
        // A single seat, so that none is free once the pilot has boarded.
        var seats = Asset<RideAlongPassive>(("m_AttachPoints", new RideAlongPassive.AttachPoint[] { new() { m_AttachJoint = "bn_seat01" } }));
        Unit ride = SpawnWith("Veh_Trundle01", Team.Attacker, At(0, 0), seats, Asset<DeathAction2>(("m_StateName", "Death")));
        var exit = Asset<ExitVehicleAction2>(("m_Allowed", false), ("m_StateName", "ExitVehicle"));
        Unit pilot = SpawnWith("Hero_Grannik01", Team.Attacker, At(10, 0), exit, Asset<GoToAction2>(("m_Allowed", false)),
            Asset<PilotAction2>(("m_Allowed", false), ("m_StateName", "Pilot"), ("m_ExitVehicleAction", exit)));

        Assert.True(RideAlongPassive.AttachPilot(ride, pilot, dropIn: false));
        StepUntil(pilot.IsInVehicle, limit: 5);
        Step(2);
        // While riding, the pilot can't be targeted and his seat counts as taken.
        Assert.False(BraskUtil.IsValidTarget(pilot) || RideAlongPassive.GetFreeAttachPoint(ride, out _));
        // The position is relative to the parent, so zero means that he sits exactly on the seat.
        Assert.Equal(0, pilot.Transform.LocalPosition.Length(), 0.01);

        Strike(ride, 1e6f);
        Step(4);
        Assert.False(ride.Exists());
        // The pilot must outlive the ride and become a target again.
        Assert.True(pilot.Exists() && BraskUtil.IsValidTarget(pilot));
    }
}
