/*
 * Plays whole battles in a camp and casts spell cards into them, then checks the damage, orders
 * and action points that follow. Each test calls StartBattle first, since that runs the game until
 * the fight is on, fills m_Headquarters, from which positions are taken, and feeds m_Hits from
 * HitManager.OnHit. Cast then places and begins a spell, and Play steps the host so that the
 * effects have happened before they are asserted.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>The real spell templates in the first camp.</summary>
public sealed class SpellCardTests : WholeGameTest
{
    private const string MAIL = "Sp_B_Mail01", ALL_HANDS = "Sp_B_AllHands01", DECKHANDS = "Troop_Deckhand01";
    private const string GRANNIK = "Hero_Grannik01";

    private readonly List<Hit> m_Hits = [];
    private Unit m_Headquarters = null!;

    private IEnumerable<string> Errors => Lines.Where(static line => line.Kind >= LogKind.Error).Select(static line => line.Text);

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Air_mail_deals_its_damage_in_four_parcels_and_burns_on_every_cast(int rate)
    {
        StartBattle();
        for (int cast = 0; cast < 2; cast++)
        {
            // Without this the second pass would also count the hits of the first cast.
            m_Hits.Clear();
            Cast(MAIL, m_Headquarters.GetPosition());
            Play(6, rate);

            // Damage arrives as negative deltaHealth, so it is negated. Sorting makes the order of
            // parcels and burns irrelevant: four times 160 and four times 10, 680 per cast.
            float[] damage = [.. m_Hits.Where(hit => hit.taker == m_Headquarters).Select(static hit => -hit.deltaHealth).OrderDescending()];
            Assert.Equal([160, 160, 160, 160, 10, 10, 10, 10], damage);
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void Orders_send_everyone_to_a_point_or_a_building_and_a_flare_without_its_squad_orders_nobody()
    {
        StartBattle();
        Vector3 start = m_Headquarters.GetPosition() + new Vector3(0, 0, -8), goal = start + new Vector3(-14, 0, 0);
        Unit[] units = [SpawnDeckhand(start), SpawnDeckhand(start + Vector3.UnitX)];
        Play(1.5);

        // Built by hand, because Cast has no step for setting m_UnitID. The id matches the units
        // on the field, yet they must not take the order.
        var flare = (CommandSpell)SpellManager.Get().InstantiateSpell(NameId.Of("Sp_Gen_Flare01"), Team.Attacker)!;
        flare.m_UnitID = NameId.Of(DECKHANDS);
        flare.Transform.Position = goal;
        flare.BeginSpell();
        Play(.5);
        Assert.DoesNotContain(units, static unit => unit.GetCurrentAction() is GoToAction2);

        Cast(ALL_HANDS, goal);
        Play(.5);
        Assert.All(units, static unit => Assert.IsType<GoToAction2>(unit.GetCurrentAction()));

        Cast(ALL_HANDS, m_Headquarters.GetPosition());
        Play(1);
        Assert.All(units, unit => Assert.Same(m_Headquarters, unit.GetTarget()));

        // The result carries the charges of every card used, also of the endless ones.
        BattleStats.UpdateCharges(flare);
        VictoryConditions.Get()!.Retreat();
        // The roster is looked up by the name without its closing digits; -1 is the count of an
        // endless card.
        Assert.Equal(-1, PlayerWallet.Get()!.GetSpellRoster().SafeGetByName("Sp_Gen_Flare")!.GetCurrentCharges());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Heave_earns_an_extra_action_point_for_a_building()
    {
        StartBattle(GRANNIK);
        Vector3 start = m_Headquarters.GetPosition() - Vector3.UnitZ * 8;
        UnitManager.Get()!.SpawnSingle(start, Quaternion.Identity, NameId.Of(GRANNIK), rank: 2, Team.Attacker);
        Play(1.5);
        Unit turret = UnitManager.Get()!.GetAllBuildings().First(static unit => unit?.GetBuildingData()?.m_Role == BuildingRole.Turret)!;
        turret.GetHealth().SetMaxHealth(400);
        ActionPoints points = ActionPoints.Get()!;
        // With no points and almost no regeneration, the final count comes from the building's own
        // m_APValue plus the one extra point.
        points.SetAP(0);
        points.OverrideAPRegen(1e-6f);

        Cast("Sp_Grannik_B01", turret.GetPosition());
        Play(6);
        Assert.Equal(((BuildingData)turret.GetData()).m_APValue + 1, points.GetActionPoints());
        Assert.Empty(Errors);
    }

    private static void Cast(string card, Vector3 point)
    {
        BaseSpell spell = SpellManager.Get().GetSpell(NameId.Of(card));
        spell.Transform.Position = point;
        Assert.True(spell.BeginSpell());
    }

    private static void Play(double seconds, int rate = 30)
    {
        // A part of a frame counts as a whole one; .5 seconds at rate 30 gives 15 steps, and 6
        // seconds at rate 60 gives 360.
        for (int frame = 0; frame < seconds * rate; frame++)
            Host.Step(1.0 / rate);
    }

    private static Unit SpawnDeckhand(Vector3 position)
    {
        Unit unit = UnitManager.Get()!.SpawnSingle(position, Quaternion.Identity, NameId.Of(DECKHANDS), RankupData.NO_RANK, Team.Attacker)!;
        unit.GetHealth().SetMaxHealth(1e6f);
        return unit;
    }

    private void StartBattle(string squad = DECKHANDS)
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(
            new FightOptions { Row = "Camp_B01", Seed = 1, Rank = 2, Squad = [squad], Spells = [MAIL, ALL_HANDS] });
        RunUntil(() => fight.IsFighting, 120);
        Play(1);
        // Null entries and units without building data are passed over.
        m_Headquarters = UnitManager.Get()!.GetAllBuildings().First(static building => building?.GetBuildingData()?.m_Role == BuildingRole.HQ)!;
        HitManager.OnHit += m_Hits.Add;
    }
}
