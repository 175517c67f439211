namespace Ironvale.Game.Tests;

/// <summary>Charges, cooldowns and warheads.</summary>
public sealed class SpellTests : UnitTest
{
    private readonly TestSpell m_Spell = World.Create("Spell").Add<TestSpell>();

    [Theory]
    [InlineData(2, 1)]
    [InlineData(-1, -1)]
    public void Only_an_accepted_cast_is_paid_and_its_cooldown_waits_for_its_end(int charges, int left)
    {
        m_Spell.Register(1, Team.Attacker, new SpellData { m_Charges = charges, m_CostCooldown = 4 });
        m_Spell.Accepts = false;
        Assert.False(m_Spell.BeginSpell());
        Assert.Equal((charges, false, false), (m_Spell.GetCharges(), m_Spell.OnCooldown(), m_Spell.IsActive()));

        m_Spell.Accepts = true;
        Assert.True(m_Spell.BeginSpell());
        Simulate(5);
        Assert.Equal((left, 1f), (m_Spell.GetCharges(), m_Spell.CooldownPercent()));

        m_Spell.Done = true;
        Simulate(2);
        Assert.Equal(.5f, m_Spell.CooldownPercent(), tolerance: .02f);
        Simulate(2.1);
        Assert.Equal((false, 1), (m_Spell.OnCooldown(), m_Spell.Ends));
    }

    [Theory]
    [InlineData(10, 30, 11)]
    [InlineData(10, 60, 11)]
    [InlineData(2.4f, 30, 3)]
    [InlineData(2.5f, 10, 3)]
    [InlineData(.4f, 30, 1)]
    [InlineData(0, 30, 1)]
    public void A_pulse_warhead_deals_its_whole_amount_in_equal_pulses(float duration, int rate, int pulses)
    {
        Unit enemy = AddUnit(Team.Defender, x: 2);
        AddUnit(Team.Defender, x: 5);
        AddUnit(Team.Attacker);
        List<Hit> hits = [];
        HitManager.OnHit += hits.Add;
        var warhead = new PulseWarhead { m_Type = PassiveType.Debuff, m_Radius = 3, m_Duration = duration, m_TotalHPChange = 66 };

        Activate(warhead, Team.Attacker);
        Simulate(duration + 1, rate);

        Assert.Equal(Enumerable.Repeat((enemy.GetID(), -66f / pulses), pulses), hits.Select(static hit => (hit.takerID, hit.info.deltaHP)));
        Assert.False(warhead.Exists());
    }

    [Fact]
    public void A_heal_chain_jumps_to_the_nearest_wounded_friend_of_its_own_team()
    {
        Unit healer = AddUnit(Team.Defender), enemy = AddUnit(Team.Attacker, x: 1), near = AddUnit(Team.Defender, x: 3), far = AddUnit(Team.Defender, x: 4);
        AddUnit(Team.Defender, x: 2);
        foreach (Unit unit in (Unit[])[healer, enemy, near, far])
            Strike(null, unit, 50);
        var warhead = new HealWarhead { m_FX_HealBeam = TestTemplates.With("""{ "type": "BeamProjectile" }""") };
        warhead.SetupChain(40, .5f, 0, 6, healer, healer);

        Activate(warhead, Team.Defender);
        Simulate(2);

        Assert.Equal([50, 50, 70, 50], new[] { healer, enemy, near, far }.Select(static unit => unit.GetHealth().GetCurrentHealth()));
    }

    private void Activate(Warhead warhead, Team team)
    {
        m_Spell.Register(1, team, new SpellData());
        warhead.Initialize(m_Spell);
        warhead.Activate(Vector3.Zero, Quaternion.Identity);
    }

    private sealed class TestSpell : BaseSpell
    {
        public bool Accepts { get; set; }

        public bool Done { get; set; }

        public int Ends { get; private set; }

        protected override bool OnBegin() => Accepts;

        protected override bool IsSpellDone() => Done;

        protected override void OnEnd() => Ends++;
    }
}
