/*
 * Stands in for the battles of a visit. Fight chooses a target and a squad, pays for its recovery,
 * lets the odds decide on the stars and sends the server the same kind of result that a fought
 * battle would have. The day's record receives the battles and the reasons for idling, and its
 * LostCamp flag, set here after a failure, keeps Choose away from camps for the rest of the day.
 * Each battle also moves the desk's clock. BuyAreas is independent of this and spends Metal on the
 * map.
 */
namespace Ironvale.Bench.Play;

/// <summary>Buys map areas, and fights the next camp or the weakest invader with the best squad. <see cref="Odds"/> decide.</summary>
internal sealed class QuickFighter(Desk desk, DayRecord today, Odds odds)
{
    /// <summary>Everybody wins the camps and challenges below this headquarters level.</summary>
    private const int FIRST_HARD = 5;

    /// <summary>From the map into the battle and back.</summary>
    private const int SECONDS_AROUND = 40;

    private SortedDictionary<string, Invasion> Invasions => desk.Player.Played.Invasions;

    public void BuyAreas()
    {
        desk.Send(Routes.INVASION_LOAD);
        // Cheapest first, with the Metal looked up again for each area because each purchase
        // lowers it. With 5000 Metal and a reserve of 2000, an area may cost up to 3000.
        foreach (MapNodeData area in desk.Tables.MapNodes.GetValues().OrderBy(static area => area.m_AreaUnlockCost))
        {
            if (area.CanBeBought(desk.Look().Radar) && !desk.Player.Played.Areas.Contains(area.m_AreaID)
                && area.m_AreaUnlockCost <= desk.Look()[CurrencyType.Metal] - desk.Look().MetalReserve)
                desk.Send(Routes.INVASION_UNLOCK_AREA, new UnlockMapAreaRequest { areaID = area.m_AreaID });
        }

        desk.Send(Routes.INVASION_LOAD);
    }

    public void Fight()
    {
        desk.Send(Routes.INVASION_LOAD);
        if (Choose() is not { } target)
        {
            today.Idle.Add("no opponent");
            return;
        }

        SquadData[] squad = ChooseSquad(target.Camp?.m_MapElement ?? MovementElement.Both);
        if (!Resupply(squad))
        {
            today.Idle.Add("no squad");
            // A camp that the squad can't be readied for counts as lost, so that the next call
            // turns to invaders. The operator keeps a flag that was set earlier.
            today.LostCamp |= target.Camp != null;
            return;
        }

        int level = target.Camp?.m_Level ?? GetLevel(target.Invasion!);
        // Only invaders with an opponent are players; those without one are challenges on a map
        // and use the same odds as camps.
        bool isDuel = target.Invasion?.Opponent != null;
        // The odds depend on the level above the average card: a base of level 8 against cards of
        // 6.5 on average gives 1.5. In duels, 1.6 means three stars half of the time.
        int stars = !isDuel && level < FIRST_HARD ? Spoils.BEST : odds.RollStars(isDuel, level - squad.Average(static card => card.m_Level));
        string opponent = isDuel ? BattleRecord.PLAYER : target.Camp?.m_ID ?? target.Invasion!.MapId;
        today.Battles.Add(new BattleRecord(opponent, level, stars, Odds.SECONDS));
        Report(target, squad, stars);
        // A single star counts as a victory. After none, a camp is left alone for today, while an
        // invader is exchanged for another on the same node, since he would otherwise remain the
        // weakest and be chosen again.
        if (stars > 0)
            return;
        if (target.Camp != null)
            today.LostCamp = true;
        else
            desk.Send(Routes.INVASION_GET_NEW_OPPONENT, new NewOpponentRequest { node = target.Node!, radar_level = desk.Look().Radar });
    }

    /// <summary>After a defeat at a camp, camps wait for the next day. Without invaders, old camps are fought for their stars and loot.</summary>
    private Target? Choose()
    {
        Standing player = desk.Look();
        // Empty after a lost camp. A required id of 0 means that the camp has no predecessor.
        PveMapData[] camps =
        [
            .. player.Camps.Where(camp => !today.LostCamp
                && player.IsOnMap(camp) && (camp.m_RequiredCompleteID == 0 || desk.Player.Owns(camp.m_RequiredCompleteID))),
        ];
        // Prefers the first camp that still lacks stars, then the last one of all; null without
        // camps.
        PveMapData? old = camps.FirstOrDefault(camp => GetStars(camp) < Spoils.BEST) ?? camps.LastOrDefault();
        // A camp without stars comes first, then the weakest invader, then an old camp. The node's
        // name decides between invaders of equal level, so the choice doesn't depend on chance.
        return camps.FirstOrDefault(camp => GetStars(camp) == 0) is { } next ? new Target(next)
            : Invasions.Count > 0
                ? Invasions.OrderBy(node => (GetLevel(node.Value), node.Key)).Select(static node => new Target(null, node.Key, node.Value)).First()
            : old != null ? new Target(old)
            : null;
    }

    private int GetStars(PveMapData camp) => desk.Own.Keys.GetValueOrDefault(camp.m_CompleteID);

    /// <summary>
    /// For a player's base this is the level of its headquarters, found among the recorded
    /// buildings, which must include one; for a challenge it is the level of its map.
    /// </summary>
    private int GetLevel(Invasion invasion) => invasion.Opponent is { } opponent
        ? opponent.Record.buildings!.Values.Select(building => desk.Tables.Buildings.Get(NameId.Of(building.buildingType))!)
            .First(static row => row.IsHQ()).m_Level
        : desk.Tables.PveMaps.Get(invasion.MapId)!.m_Level;

    /// <summary>
    /// The player's level sets the slots; one unit slot fewer than it grants is filled.
    /// </summary>
    private SquadData[] ChooseSquad(MovementElement ground)
    {
        PlayerProgression level = desk.Tables.PlayerProgression.Get(desk.Player.Level)!;
        return Squad.Choose(desk.Look().Cards, ground, level.m_UnitSlots - 1, level.m_SpellSlots);
    }

    /// <returns>False if the Metal doesn't pay for drying the squad out.</returns>
    private bool Resupply(SquadData[] squad)
    {
        Standing player = desk.Look();
        SoldierData[] soaked = [.. squad.OfType<SoldierData>().Where(player.IsSoaked)];
        SpellData[] spent = [.. squad.OfType<SpellData>().Where(spell => desk.Own.Cards[spell.m_Name].Charges < spell.m_Charges)];
        // Only missing charges are paid for: a spell with 1 of 3 charges at 200 each costs 400.
        long price = soaked.Sum(static card => (long)card.m_HealCost)
            + spent.Sum(spell => (long)(spell.m_Charges - desk.Own.Cards[spell.m_Name].Charges) * spell.m_RechargeCost);
        // All or nothing: if the sum is too high, nobody is healed and no spell is recharged.
        if (price > player[CurrencyType.Metal])
            return false;
        desk.Send(Routes.UNIT_START_HEAL, new HealInfo { units = [.. soaked.Select(static card => new UnitHealInfo { coreid = card.m_Name })] });
        desk.Send(Routes.UNIT_RECHARGE, new ChargeUpdates
        {
            units = [.. spent.Select(static card => new ChargeInfo { coreid = card.m_Name, charges = card.m_Charges })],
        });
        return true;
    }

    private void Report(Target target, SquadData[] squad, int stars)
    {
        if (target.Invasion?.Opponent is { } opponent)
        {
            // A duel needs two requests, and the second must carry the id that the first returned.
            // The clock moves between them, so that the battle has a duration for the server.
            int match = desk.Send<StartPvpResponse>(Routes.PVP_START_PVP, new StartPvpRequest { userID = opponent.UserId }).pvpID;
            desk.Pass(Odds.SECONDS);
            desk.Send(Routes.PVP_FINISH_PVP,
                Fill(new PvpResults { pvpID = match, node = target.Node!, damageInfo = DescribeDamage(opponent, squad, stars) }, squad, stars));
        }
        else
        {
            desk.Pass(Odds.SECONDS);
            if (target.Camp is { } camp)
                desk.Send(Routes.INVASION_CAMPAIGN_BATTLE_DONE, Fill(new CampaignResult { ID = camp.m_ID }, squad, stars));
            else
                desk.Send(Routes.INVASION_PVE_DONE, Fill(new PveResult { node = target.Node! }, squad, stars));
        }

        desk.Pass(SECONDS_AROUND);
    }

    private T Fill<T>(T report, SquadData[] squad, int stars)
        where T : Messages.BattleResult
    {
        // The share of loot follows the stars: two of three give two thirds of each resource,
        // while the headquarters falls only with the best result.
        float destroyed = (float)stars / Spoils.BEST;
        report.result = stars;
        report.hqDestroyed = stars == Spoils.BEST;
        report.MetalPct = report.OilPct = report.GoldPct = report.MetalPct_stored = report.OilPct_stored = report.GoldPct_stored = destroyed;
        report.squad_units = [.. squad.Select(static card => card.m_Name)];
        report.deployed_units = report.squad_units;
        // Luck is drawn for each unit separately, so part of a squad may stay dry.
        report.injured_units = [.. squad.OfType<SoldierData>().Where(_ => odds.RollSoaked(stars)).Select(static card => card.m_Name)];
        // Each spell counts as cast once. Resupply has filled the charges before, so 3 become 2.
        report.spell_units =
        [
            .. squad.OfType<SpellData>().Select(card => new ChargeInfo { coreid = card.m_Name, charges = desk.Own.Cards[card.m_Name].Charges - 1 }),
        ];
        return report;
    }

    /// <summary>All units take an equal part.</summary>
    private static List<UnitDamageDealtInfo> DescribeDamage(Opponent opponent, SquadData[] squad, int stars)
    {
        SoldierData[] units = [.. squad.OfType<SoldierData>()];
        // Multiplies before it divides, as integer division of the stars would give 0 below the
        // best result: 9000 health, two stars and four units make 1500 each. Without units it is
        // never called, so it can't divide by zero.
        int Share(int health) => health * stars / Spoils.BEST / units.Length;
        return
        [
            .. units.Select(unit => new UnitDamageDealtInfo
            {
                unitID = unit.m_Name,
                damageToLandBuildings = Share(opponent.Limits.Land),
                damageToSeaBuildings = Share(opponent.Limits.Sea),
                damageToSoldiers = Share(opponent.Limits.Soldiers),
            }),
        ];
    }

    /// <summary>A camp, or an invader and his node.</summary>
    private sealed record Target(PveMapData? Camp, string? Node = null, Invasion? Invasion = null);
}
