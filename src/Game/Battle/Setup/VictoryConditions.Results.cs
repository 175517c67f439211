/*
 * Builds and sends the server request that matches the kind of battle just finished. PostResult,
 * called once from Finish, chooses between PvP, campaign, tutorial and challenge; each path sets
 * the new stars, lets InitializeResult fill the shared fields, and hands the result to
 * ServerInterface. InitializeResult also changes the player's own cards, so it must run only once
 * per battle.
 */
namespace Ironvale.Game;

/// <summary>The result request of each kind of battle.</summary>
public sealed partial class VictoryConditions
{
    /// <summary>Fills what all results share, and applies the battle's injuries and spent charges to the player's cards.</summary>
    public static T InitializeResult<T>(T result, int stars, bool cheat)
        where T : Messages.BattleResult
    {
        result.result = stars;
        result.hqDestroyed = cheat || ObjectiveBehaviour.IsComplete(Objective.HQ);
        // The destruction figures are fractions, with 1 for everything destroyed. A cheat win
        // reports 1 for each of them, whatever still stands.
        result.MetalPct = Destroyed(Objective.MetalProd);
        result.MetalPct_stored = Destroyed(Objective.MetalStor);
        result.OilPct = Destroyed(Objective.OilProd);
        result.OilPct_stored = Destroyed(Objective.OilStor);
        result.GoldPct = Destroyed(Objective.IntelProd);
        result.GoldPct_stored = Destroyed(Objective.IntelStor);
        result.deployed_units = BattleStats.GetUsedCards();
        result.injured_units = BattleStats.GetKilledUnits();
        result.destroyed_buildings = BattleStats.GetDestroyedBuildings();
        result.squad_units = GetSquadNames();
        result.spell_units =
            [.. BattleStats.GetUsedCharges().Select(static spell => new ChargeInfo { coreid = spell.Key, charges = spell.Value })];
        // Has to follow the assignments above, since it reads spell_units and injured_units back
        // from the result.
        ApplyToRoster(result);
        return result;

        float Destroyed(Objective objective) => cheat ? 1 : ObjectiveBehaviour.GetProgress(objective);
    }

    private static string[] GetSquadNames()
    {
        BattleInitData battle = BattleInitData.Get();
        IEnumerable<string?> units = battle.GetCards().Select(static card => SoldierDB.Get(card.ID)?.m_Name);
        IEnumerable<string?> spells = battle.GetSpells().Select(static id => SpellDB.Get(id)?.m_Name);
        // Units come first, then spells. Ids that are not in their database give a null name,
        // which OfType drops, so the array can be shorter than the squad.
        return [.. units.Concat(spells).OfType<string>()];
    }

    /// <summary>
    /// Keeps the local roster in step with what is reported. Names that the roster does not hold,
    /// such as those of lent members, are skipped.
    /// </summary>
    private static void ApplyToRoster(Messages.BattleResult result)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        foreach (ChargeInfo spell in result.spell_units)
            wallet.GetSpellRoster().SafeGetByName(spell.coreid)?.SetCharges(spell.charges);
        foreach (string unit in result.injured_units)
            wallet.GetUnitRoster().SafeGetByName(unit)?.Injure();
    }

    /// <param name="battle">Says whom it was against.</param>
    /// <param name="stars">What the battle earned.</param>
    /// <param name="cheat">Reports everything as destroyed.</param>
    private static void PostResult(BattleInitData battle, int stars, bool cheat)
    {
        // Checked first, so map data plays no part in a PvP result. Below, a battle without map
        // data has a null type and ends in the default branch.
        if (battle.IsPvp())
        {
            PostPvpResult(battle, stars, cheat);
            return;
        }

        PveMapData? map = battle.GetPveData();
        switch (map?.m_Type)
        {
            case PveMapType.Campaign:
                PostCampaignResult(map, stars, cheat);
                break;
            case PveMapType.Tutorial:
                BattleStats.SetNewStars(stars);
                ServerInterface.FinishCampaign(InitializeResult(new CampaignResult { ID = map.m_ID }, stars, cheat));
                break;
            case PveMapType.Challenge:
                BattleStats.SetNewStars(stars);
                ServerInterface.FinishPve(InitializeResult(new PveResult { node = battle.GetNode() }, stars, cheat));
                break;
            default:
                // No reward screen will open, and the HUD is closed.
                Log.Error($"VictoryConditions.Finish() Unhandled PveMapType: {map?.m_Type ?? PveMapType.None}");
                PreBattleManager.GoBackToMap();
                break;
        }
    }

    private static void PostPvpResult(BattleInitData battle, int stars, bool cheat)
    {
        // The damage and kill figures have to be collected now, because Finish clears the damage
        // info as soon as the result is posted.
        var result = new PvpResults
        {
            pvpID = battle.GetPvpMatchID(),
            node = battle.GetNode(),
            damageInfo = BattleDamageHandler.Instance.GetDamageDealtInfo(),
            killCountInfo = BattleDamageHandler.Instance.GetKillCountInfo(),
        };
        BattleStats.SetNewStars(stars);
        ServerInterface.FinishPvp(InitializeResult(result, stars, cheat));
    }

    /// <summary>
    /// Only an improvement on the best earlier result counts as new stars, while the request still
    /// carries the full number earned this time.
    /// </summary>
    private static void PostCampaignResult(PveMapData map, int stars, bool cheat)
    {
        var result = new CampaignResult { ID = map.m_ID };
        int newStars = 0;
        if (stars > 0 && map.m_CompleteID != 0)
        {
            // The count of the key is the best result so far.
            PlayerWallet wallet = PlayerWallet.Get()!;
            result.addKey = map.m_CompleteID;
            // With 2 keys held, a 3-star win gives 3 - 2 = 1 new star and raises the count to 3. A
            // later 1-star win gives 1 - 3 = -2, which is raised to 0, so the count never drops
            // here.
            newStars = Math.Max(stars - wallet.KeyCount(map.m_CompleteID), 0);
            wallet.AddKeyWithQuantity(map.m_CompleteID, newStars);
        }

        BattleStats.SetNewStars(newStars);
        ServerInterface.FinishCampaign(InitializeResult(result, stars, cheat));
    }
}
