/*
 * Sends hits through the HitManager and checks what they do to health, armour, tallies and the
 * model of the unit. Strike deals a plain blow and returns the Hit with the changes that really
 * took place; heals and replayed hits are built by hand. The expected values rest on units that
 * start with 100 health unless a test asks for less.
 */
namespace Ironvale.Game.Tests;

/// <summary>The arithmetic of health and armour, and what is counted and announced.</summary>
public sealed class HitTests : UnitTest
{
    [Theory]
    [InlineData(0, 30, AttackProperties.None, 70, 0)]
    [InlineData(0, 130, AttackProperties.None, 0, 0)]
    [InlineData(50, 30, AttackProperties.None, 100, 20)]
    [InlineData(50, 80, AttackProperties.None, 70, 0)]
    [InlineData(50, 20, AttackProperties.ArmorPiercing, 100, 10)]
    [InlineData(50, 80, AttackProperties.ArmorPiercing, 45, 0)]
    [InlineData(0, 30, AttackProperties.ArmorPiercing, 70, 0)]
    [InlineData(50, float.MaxValue, AttackProperties.ArmorPiercing, 0, 0)]
    public void Armour_absorbs_first_and_piercing_strips_it_twice_as_fast(
        int armor, float damage, AttackProperties properties, float healthLeft, float armorLeft)
    {
        // Piercing takes two points of armour for each point of damage. With 50 armour, 20 damage
        // leaves 10; 80 damage spends 25 on the armour and the other 55 on health, which leaves
        // 45. The largest float must still end at zero, although doubling it overflows.
        Unit taker = AddUnit(Team.Defender, armor: armor);

        Hit hit = Strike(null, taker, damage, properties);

        Assert.Equal((healthLeft, armorLeft), (taker.GetHealth().GetCurrentHealth(), taker.GetHealth().GetCurrentArmor()));
        // The hit reports what was really lost: 130 damage against 100 health gives -100.
        Assert.Equal((healthLeft - 100, armorLeft - armor, healthLeft == 0), (hit.deltaHealth, hit.deltaArmor, hit.deathBlow));
        Assert.Equal(armor > 0, hit.GetResult(HitResult.Armored));
        Assert.Equal(armor > 0 && properties == AttackProperties.ArmorPiercing, hit.GetResult(HitResult.Effective));
    }

    [Theory]
    [InlineData(AttackProperties.HealHP, 100, 0)]
    [InlineData(AttackProperties.HealArmor, 90, 15)]
    public void A_heal_fills_either_health_or_armour_up_to_its_maximum(AttackProperties properties, float health, float armor)
    {
        Unit taker = AddUnit(Team.Attacker, armor: 15);
        // The blow takes all 15 armour and 10 health, leaving 90 and 0. A heal of 20 then exceeds
        // what is missing of either, so both cases meet the upper limit.
        Strike(null, taker, 25);

        HitManager.ApplyHit(new Hit(null, taker, new AttackInfo(20, heal: true) { m_AttackProperties = properties }));

        Assert.Equal((health, armor), (taker.GetHealth().GetCurrentHealth(), taker.GetHealth().GetCurrentArmor()));
    }

    [Fact]
    public void Only_the_attackers_own_damage_is_counted_and_a_unit_dies_once()
    {
        Unit attacker = AddUnit(Team.Attacker), defender = AddUnit(Team.Defender, health: 20);
        // None of the next three blows may count: a defender strikes, an attacker hits a comrade,
        // and a turncoat fights for the attackers.
        Strike(defender, attacker, 50);
        Strike(attacker, AddUnit(Team.Attacker), 100);
        Unit turncoat = AddUnit(Team.Defender);
        turncoat.GetAllegiance().StartChange(Team.Attacker);
        Strike(turncoat, AddUnit(Team.Defender), 100);
        Strike(attacker, defender, 12.7f);
        Strike(attacker, defender, 100);

        Hit late = Strike(attacker, defender, 100);

        Assert.Equal((0, false), (late.deltaHealth, late.deathBlow));
        // Each hit is cut to a whole number by itself: 12.7 counts as 12, and the last blow takes
        // the remaining 7.3, which counts as 7.
        Assert.Equal(12 + 7, Assert.Single(BattleDamageHandler.Instance.GetDamageDealtInfo()).damageToSoldiers);
        Assert.Equal(1, Assert.Single(BattleDamageHandler.Instance.GetKillCountInfo()).count);

        // A new UnitManager begins a new battle and empties the tallies.
        World.Create("NextBattle").Add<UnitManager>();
        Assert.Empty(BattleDamageHandler.Instance.GetDamageDealtInfo());
    }

    [Fact]
    public void In_a_replay_only_the_recorded_death_blow_kills_and_the_dead_stay_dead()
    {
        Unit taker = AddUnit(Team.Defender, armor: 50);
        HealthBehaviour health = taker.GetHealth();

        HitManager.ReplayHit(new Hit { takerID = taker.GetID(), deltaHealth = -500 });
        // However large the recorded loss, health stops at 1 until a hit with deathBlow arrives.
        Assert.Equal(1, health.GetCurrentHealth());

        HitManager.ReplayHit(new Hit { takerID = taker.GetID(), deathBlow = true });
        Assert.True(health.IsDead());

        // Shots that were still in the air are recorded too.
        HitManager.ReplayHit(new Hit { takerID = taker.GetID() });
        Assert.True(health.IsDead());
    }

    [Fact]
    public void A_flinch_moves_the_model_away_from_the_giver_and_leaves_it_where_it_was()
    {
        Unit taker = AddUnit(Team.Attacker), giver = AddUnit(Team.Defender, x: 5);
        Transform model = World.Create("Model", taker.Transform).Transform;
        model.LocalPosition = Vector3.UnitY;
        var flinch = taker.Object.Add<HitAnimationBehaviour>();
        flinch.m_Transform = model;
        flinch.m_ReactToAllDamage = true;
        flinch.m_ZTranslation = Curve.Constant(-1);

        // Ten hits within one frame must not add up: the model ends 1 away from the giver, not 10.
        for (int i = 0; i < 10; i++)
            Strike(giver, taker, 1);
        Host.Step(.1);
        Host.Step(.1);
        Assert.True(Core.Util.Approximately(new Vector3(-1, 1, 0), model.LocalPosition), $"{model.LocalPosition}");

        for (int i = 0; i < 5; i++)
            Host.Step(.1);
        Assert.Equal(Vector3.UnitY, model.LocalPosition);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Warning);
    }
}
