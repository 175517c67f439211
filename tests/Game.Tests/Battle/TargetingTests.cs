/*
 * Checks how attackers pick targets, spread their searches over time, act as a squad and share a
 * limited number of projectile tokens. The tests place units, then either step the host so that
 * the automatic search runs, or call AutoTarget to look at a single decision. Results are read
 * from both sides: the target a unit holds, and the number of units counted on that target.
 */
using Ironvale.Engine.Tests;

namespace Ironvale.Game.Tests;

public sealed class TargetingTests : UnitTest
{
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Nine_units_scan_per_beat_and_each_again_after_a_third_of_a_second(int framesPerSecond)
    {
        Unit first = AddUnit(Team.Defender, x: 20);
        Unit[] attackers = [.. Enumerable.Range(0, 10).Select(_ => AddAttacker())];
        RunBeats(1);
        // A beat is 1/30 s: one step at 30 frames per second, two at 60. Nine of the ten attackers
        // search in the first beat, and the tenth has to wait for the second.
        Assert.Equal(9, attackers.Count(unit => unit.GetTarget() == first));

        Unit nearer = AddUnit(Team.Defender, x: 2);
        RunBeats(9);
        // Ten beats have passed, and just the tenth attacker has searched since the nearer unit
        // appeared. The others searched in beat 1 and are due again ten beats later, in beat 11.
        Assert.Equal(1, attackers.Count(unit => unit.GetTarget() == nearer));
        RunBeats(1);
        Assert.All(attackers, unit => Assert.Same(nearer, unit.GetTarget()));
        Assert.Equal((0, 10), (first.GetTargetable().GetTargetingMeCount(), nearer.GetTargetable().GetTargetingMeCount()));

        void RunBeats(int beats)
        {
            for (int frame = 0; frame < beats * framesPerSecond / 30; frame++)
                Host.Step(1.0 / framesPerSecond);
        }
    }

    [Fact]
    public void A_standing_unit_keeps_its_target_until_a_taunt_or_a_flare_outweighs_it()
    {
        Unit current = AddUnit(Team.Defender, x: 8), nearer = AddUnit(Team.Defender, x: 3), far = AddUnit(Team.Defender, x: 60);
        Unit attacker = AddAttacker();
        BaseTargetingSO targeting = attacker.GetTargeting()!;
        PriorityTargets weights = targeting.GetPriorities();
        targeting.SetTarget(current);
        Assert.Same(current, targeting.AutoTarget());

        int taunt = weights.SetTargetPriority(nearer, PriorityTarget.Weight.Taunt);
        weights.SetTargetPriority(far, PriorityTarget.Weight.Flare);
        Assert.Same(far, targeting.AutoTarget());
        weights.ClearAllTargetPriorities(PriorityTarget.Weight.Flare);
        Assert.Same(nearer, targeting.AutoTarget());
        weights.ClearTargetPriority(taunt);
        weights.ClearTargetPriority(taunt);
        // Clearing the same handle twice is harmless. The choices made under the weights did not
        // replace the target set by hand, or the closer unit would be kept here.
        Assert.Same(current, targeting.AutoTarget());

        attacker.Transform.Position = new Vector3(0, 0, 2.5f);
        Assert.Same(nearer, targeting.AutoTarget());
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_squad_follows_its_first_member_and_stops_counting_on_a_target_when_it_is_gone()
    {
        Unit west = AddUnit(Team.Defender, x: -5);
        AddUnit(Team.Defender, x: 5);
        Unit leader = AddAttacker(x: -1), follower = AddAttacker(x: 4);
        leader.SetSquad(1);
        follower.SetSquad(1);
        for (int frame = 0; frame < 25; frame++)
        {
            Host.Step(1 / 30.0);
            // Repeated after each step, so that the leader's own search can't change its target.
            // The follower at 4 is 1 away from the unit at 5 and 9 from west, so west can only
            // come from its leader.
            leader.GetTargeting()!.SetTarget(west);
        }

        Assert.Same(west, follower.GetTarget());

        World.Destroy(follower.Object);
        Host.Step(1 / 30.0);
        Host.Step(1 / 30.0);
        Assert.Equal(1, west.GetTargetable().GetTargetingMeCount());
    }

    /// <summary>The first automatic instance id is -1, which must not read as a free token.</summary>
    [Fact]
    public void Tokens_limit_a_projectile_and_return_when_their_holder_leaves_the_battle()
    {
        Template shot = TestBundle.Open("shots", ("Shot.json", """{ "template": "Shot" }""")).Load<Template>("Shot")!;
        Attack[] attacks = [.. Enumerable.Range(0, 3).Select(_ => new Attack(AddUnit(Team.Attacker), shot))];
        attacks[0].Unit.SetID(-1);

        Assert.Equal([true, true, false], attacks.Select(AttackTokenManager.ClaimToken));

        // With both tokens held by attacks 0 and 2 after this, attack 1 finds none left.
        Units.RemoveUnit(attacks[1].Unit.GetID());
        Assert.True(AttackTokenManager.ClaimToken(attacks[2]));
        Assert.False(AttackTokenManager.IsTokenAvailable(attacks[1]));
    }

    private Unit AddAttacker(float x = 0) => AddUnit(Team.Attacker, x, targeting: new AttackerTargetingSO());

    private sealed record Attack(Unit Unit, Template Shot) : ITokenAttack
    {
        public int GetTokenCount() => 2;

        public Template GetProjectilePrefab() => Shot;

        public Unit GetUnit() => Unit;
    }
}
