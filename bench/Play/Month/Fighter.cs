/*
 * Plays the world map part of a visit: BuyAreas spends spare Metal on new areas, and Fight plays
 * at most one battle. FightNext chooses a target, has Equip fill the squad and then either attacks
 * or returns to the map. Attack leaves the fighting to a SensibleAttacker and only waits for the
 * result. Outcomes go to the day's record, whose LostCamp in turn steers Choose for the rest of
 * that day, and m_Victor carries a victorious invader's node from Attack back to Fight.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;
using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>Buys map areas, and fights the next camp or the weakest invader with the best squad.</summary>
internal sealed class Fighter(Controls controls, DayRecord today)
{
    private const double LONGEST_BATTLE = 300;

    /// <summary>The node of the invader who has won the last battle.</summary>
    private string? m_Victor;

    private static WorldMapManager Map => WorldMapManager.Get()!;

    /// <summary>
    /// Read from the map at each use, so battles and replacements show up. The filter on menu types
    /// comes before the cast, which would throw for an area whose node isn't a battle.
    /// </summary>
    private static IEnumerable<WorldMapBattleNode> Targets => Map.GetAreas()
        .Where(static area => WorldMapContextScreen.GetMenuType(area)
            is WorldMapContextScreen.MenuType.Campaign or WorldMapContextScreen.MenuType.PVE or WorldMapContextScreen.MenuType.PVP)
        .Select(static area => (WorldMapBattleNode)area.Node.Item!);

    private static WorldMapBattleNode? Find(string node) => Targets.FirstOrDefault(target => target.GetNodeID() == node);

    /// <summary>
    /// Buys the cheapest area first and leaves the reserve untouched: with 1000 Metal and a reserve
    /// of 300, an area for 700 is bought, and one for 701 ends the loop.
    /// </summary>
    public void BuyAreas() => controls.Do(GameMode.WorldMap, () =>
    {
        // Areas without a price open together with a neighbour.
        while (Map.GetAreas().Where(static area => area.GetState() == WorldArea.State.Unlockable && area.Data.m_AreaUnlockCost > 0)
            .MinBy(static area => area.Data.m_AreaUnlockCost) is { } area
            && area.Data.m_AreaUnlockCost <= Amount(CurrencyType.Metal) - controls.Look(static player => player.MetalReserve))
        {
            Map.SelectNode(area.Node.Data.m_ID);
            controls.Click("ForSale/Unlock");
            // The area must have left the Unlockable state before the loop looks again, or it
            // would be chosen a second time.
            controls.Await(() => area.GetState() != WorldArea.State.Unlockable, "the area to open");
            controls.Settle();
        }
    });

    public void Fight()
    {
        m_Victor = null;
        controls.Do(GameMode.WorldMap, FightNext);
        // Only a defeat by an opponent other than a camp sets the node, and the invader stays if
        // the Credits don't cover the replacement.
        if (m_Victor != null && Map.GetNewOpponentCost() <= Amount(CurrencyType.Unit))
            controls.Do(GameMode.WorldMap, () => SendAway(m_Victor));
    }

    private void FightNext()
    {
        if (Choose() is not { } target)
        {
            today.Idle.Add("no opponent");
            return;
        }

        Map.SelectNode(target.GetNodeID());
        controls.Click("Battle/Attack");
        controls.Click("Scout/ChooseSquad");
        if (Equip())
        {
            Attack(target);
            return;
        }

        today.Idle.Add("no squad");
        // A camp that the squad can't enter counts like a defeat, so the next choice today falls
        // on invaders instead of the same camp. An earlier defeat stays recorded.
        today.LostCamp |= target is WorldMapCampNode;
        PreBattleManager.GoBackToMap();
        controls.Await(static () => GameFlowManager.GetMode() == GameMode.WorldMap, "the map");
    }

    /// <summary>After a defeat at a camp, camps wait for the next day. Without invaders, old camps are fought for their stars and loot.</summary>
    private WorldMapBattleNode? Choose()
    {
        // After a defeat this list is empty, which switches off the three camp choices below at
        // once.
        WorldMapCampNode[] camps = [.. Targets.OfType<WorldMapCampNode>().Where(_ => !today.LostCamp).OrderBy(static camp => camp.GetData().m_CompleteID)];
        // Camps with 3, 1 and 0 stars give the third. Once each has a star, the weakest invader
        // comes next, with the node's ID to settle ties. Without invaders it is the first camp
        // that lacks stars, and finally the last camp. Null means that there is no target at all.
        return camps.FirstOrDefault(static camp => camp.Stars == 0)
            ?? Targets.Where(static node => node is not WorldMapCampNode).MinBy(static node => (node.GetLevel(), node.GetNodeID()))
            ?? camps.FirstOrDefault(static camp => !camp.HasAllStars)
            ?? camps.LastOrDefault();
    }

    /// <returns>False if the squad can't fight here, or the Metal doesn't pay for drying it out.</returns>
    private bool Equip()
    {
        controls.Await(static () => Controls.IsShown("Slots/Battle"), "the squad screen");
        controls.Idle(.5);
        PreBattleDropTarget[] slots = [.. World.All<PreBattleDropTarget>().Where(static slot => slot.IsRunning && !slot.IsLevelLocked())];
        // Hero slots are left out of the number of units, and locked slots have been dropped
        // already, so the squad is chosen for the places that can be filled.
        int units = slots.Count(static slot => slot is PreBattleDropTargetUnit and not PreBattleDropTargetHero);
        IRosterItem[] squad =
            [.. ChooseSquad(BattleInitData.Get().GetMapElement(), units, slots.Count(static slot => slot is PreBattleDropTargetSpell))];
        // Cards that aren't in the chosen squad leave first, to free their slots for the filling
        // below.
        foreach (PreBattleDropTarget slot in slots.Where(slot => slot.GetItem() is { } card && !squad.Contains(card)))
            slot.OnUnequipButtonClicked();

        // A click on a soaked card would offer to dry it alone.
        foreach (IRosterItem card in squad.Where(static card => !PreBattleManager.IsRosterItemEquipped(card)))
            PreBattleSquadSelectScreen.Get()!.AutoFillItem(card);
        // One price covers units and spells. If the Metal falls short nothing is bought, and the
        // game's own reason below decides whether the squad can fight anyway.
        int price = PreBattleManager.GetTotalUnitStartSupplyCost() + PreBattleManager.GetTotalSpellRechargeCost();
        if (price > 0 && price <= Amount(CurrencyType.Metal))
            controls.Click("Slots/Resupply");
        return PreBattleManager.Get()!.GetCantBattleReason() == CantBattleReason.None;
    }

    /// <summary>Invaders stay until they are beaten, so the player rather pays for another one than loses again.</summary>
    private void SendAway(string node)
    {
        WorldMapBattleNode? invader = Find(node);
        Map.SelectNode(node);
        controls.Click("Battle/Skip");
        // The new invader takes the same node, so only a different object there proves the change;
        // the old one would satisfy a search by node at once.
        controls.Await(() => Find(node) is { } next && next != invader, "another invader");
    }

    private void Attack(WorldMapBattleNode target)
    {
        controls.Click("Slots/Battle");
        controls.Await(static () => BattleTimer.Get() is { IsDoneLoading: true }, "the battle");
        VictoryConditions battle = VictoryConditions.Get()!;
        battle.Object.Add<SensibleAttacker>();
        DateTime start = controls.Now;
        controls.Await(() => battle.Ending != BattleEnding.None, "the end of the battle", LONGEST_BATTLE);
        // Taken before the wait for the result screen, so that its delay doesn't count as fighting
        // time.
        double seconds = (controls.Now - start).TotalSeconds;
        controls.Await(static () => Controls.IsShown("BattleRewards/Buttons"), "the result", 60);

        // Camps and challenges are recorded by their own ID. Other targets become PLAYER, which
        // makes the record a duel.
        var result = new BattleRecord(
            target switch { WorldMapCampNode camp => camp.GetData().m_ID, WorldMapPVENode challenge => challenge.GetData().m_ID, _ => BattleRecord.PLAYER },
            target.GetLevel(), BattleStats.StarsEarned, (int)seconds);
        Controls.Note($"{result}");
        today.Battles.Add(result);
        // A lost camp closes the camps for today, while another lost battle marks the opponent for
        // Fight to send away. A win, which takes at least one star, does neither.
        if (!result.IsWon && target is WorldMapCampNode)
            today.LostCamp = true;
        else if (!result.IsWon)
            m_Victor = target.GetNodeID();
        controls.Idle(1);
        controls.Click("BattleRewards/Buttons/Map");
        controls.Await(static () => GameFlowManager.GetMode() == GameMode.WorldMap, "the map");
    }
}
