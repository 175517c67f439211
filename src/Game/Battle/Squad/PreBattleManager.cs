/*
 * Takes the player from the loaded battle scene through scouting and squad selection into combat.
 * PostLoadStart reads the map's element, then either begins the battle at once or prepares both
 * screens and opens the scout screen. EquipCards later copies the squad into BattleInitData and
 * calls BeginBattle, which runs MiniLoad to swap the screens for the battle HUD and load the
 * chosen cards. Lent members come from the squad select screen and take precedence over the
 * player's own cards.
 */
using System.Collections;
using System.Collections.ObjectModel;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Leads from the loaded battle scene to the first frame of combat.</summary>
public sealed partial class PreBattleManager : LoadingClientBehaviour
{
    private static PreBattleManager? s_Singleton;

    private PreBattleScoutScreen? m_ScoutScreen;
    private PreBattleSquadSelectScreen? m_SquadSelectScreen;
    /// <summary>
    /// Set by BeginBattle and tested by EquipCards, so a second click during MiniLoad can't rewrite
    /// the squad or start another load.
    /// </summary>
    private bool m_HasBegun;

    /// <summary>The members that the map prescribes: the leader under key 0, the unit of a slot under the slot's index + 1.</summary>
    private IReadOnlyDictionary<int, CustomSquadData> LentSquad =>
        m_SquadSelectScreen?.GetOverrideUnits() ?? ReadOnlyDictionary<int, CustomSquadData>.Empty;

    public static PreBattleManager? Get()
    {
        // WhenCreated normally fills the field; the search covers a call that comes before it or
        // after the cached manager has gone.
        if (!s_Singleton.Exists())
            s_Singleton = World.First<PreBattleManager>();
        return s_Singleton;
    }

    public static void GoToScoutScreen()
    {
        ScreenManager.Get().CloseScreen(ScreenType.UnitSelection);
        ScreenManager.Get().OpenScreen(ScreenType.Scout);
    }

    public static void GoToSquadSelectScreen()
    {
        ScreenManager.Get().CloseScreen(ScreenType.Scout);
        ScreenManager.Get().OpenScreen(ScreenType.UnitSelection);
    }

    public static void GoBackToMap() => Modes.Request(GameMode.WorldMap);

    /// <summary>Writes the equipped squad into the battle's record and starts the battle.</summary>
    public void EquipCards()
    {
        if (m_HasBegun)
            return;
        BattleInitData battle = BattleInitData.Get();
        BattleInitData.BattleCard? leader = GetLentCard(LENT_LEADER) ?? GetOwnCard(GetEquippedHero());
        // The slot index has to survive until the lookup, as slot 0 asks for key 1 and slot 2 for
        // key 3. Empty slots therefore stay in the sequence as null and are dropped further down,
        // when the soldiers are written.
        IEnumerable<BattleInitData.BattleCard?> units = GetEquippedUnits().Select((unit, slot) => GetLentCard(slot + 1) ?? GetOwnCard(unit));
        // Without a lent or an own leader, the record gets null and NO_RANK.
        battle.SetLeader(leader is { } card ? SoldierDB.Get(card.ID) : null, leader?.Rank ?? RankupData.NO_RANK);
        // The leader is written twice: on its own above, and here as the first of the soldiers.
        battle.SetSoldiers([.. units.Prepend(leader).OfType<BattleInitData.BattleCard>()]);
        // Distinct keeps the flare from being listed twice if a slot holds a spell with the same
        // ID.
        battle.SetSpells([.. GetEquippedSpells().Prepend(GetFlareSpell()).OfType<RosterSpell>().Select(static spell => spell.GetID()).Distinct()]);
        if (battle.IsPvp())
            ServerInterface.Get()!.StartPvp();
        BeginBattle();
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart()
    {
        // GetCantBattleReasonForUnit depends on this value, so it is set before any screen is
        // initialized.
        m_MovementElement = BattleInitData.Get().GetMapElement();
        m_ScoutScreen = ScreenManager.Get().GetScreen<PreBattleScoutScreen>(ScreenType.Scout);
        m_ScoutScreen?.Initialize();
        // On this path EquipCards does not run, so the battle uses what BattleInitData already
        // holds, and m_SquadSelectScreen stays null.
        if (BattleInitData.Get().SkipPreBattle())
        {
            BeginBattle();
            return;
        }

        m_SquadSelectScreen = ScreenManager.Get().InstantiateScreen(ScreenType.UnitSelection) as PreBattleSquadSelectScreen;
        m_SquadSelectScreen?.Initialize();
        GoToScoutScreen();
    }

    /// <summary>
    /// Null means that the map lends nobody under this key, which lets EquipCards fall back to the
    /// player's own card.
    /// </summary>
    private BattleInitData.BattleCard? GetLentCard(int key) => LentSquad.TryGetValue(key, out CustomSquadData? member)
        ? new(member.GetData()!.GetID(), member.Rank, BattleInitData.BattleCardSource.Campaign)
        : null;

    private static BattleInitData.BattleCard? GetOwnCard(RosterUnit? unit) =>
        unit == null ? null : new(unit.GetID(), unit.GetRank(), BattleInitData.BattleCardSource.Self);

    private void BeginBattle()
    {
        m_HasBegun = true;
        m_ScoutScreen?.OnBattleStarted();
        Run(MiniLoad());
    }

    /// <summary>Loads the chosen squad and spells. The HUD gets its post-load start from this second loading cycle.</summary>
    private static IEnumerator MiniLoad()
    {
        Log.Info($"PreBattleManager.MiniLoad() Start {Time.Now:F2}");
        // Activates the HUD, which must happen before RequestPostLoadStart if the HUD is to take
        // part in this cycle.
        ShowBattle();
        BraskAnalyticsManager.Instance?.BattleStartAnalytics();

        LoadingScreen.Show();
        LoadingManager loading = LoadingManager.Get();
        // The reset precedes both restarts, so that the wait below concerns the new cycle and not
        // the one that loaded the scene.
        loading.Reset();
        UnitLoader.Get()!.Restart();
        SpellManager.Get()!.Restart();
        yield return LongWait.For(() => loading.IsDoneLoading, () => string.Join(", ", loading.Loading));

        Log.Info($"PreBattleManager.MiniLoad() Loading finished {Time.Now:F2}");
        loading.RequestPostLoadStart();
        // Lets a frame pass after the request, so that the HUD is not told to show its base in the
        // same frame.
        yield return null;

        Log.Info($"PreBattleManager.MiniLoad() Post load {Time.Now:F2}");
        RecordManager.Instance?.Record();
        World.First<UnitHUD>()?.ShowBase();
        LoadingScreen.Hide();
    }

    private static void ShowBattle()
    {
        LightingManager2.Get()?.ApplySettings();
        ScreenManager screens = ScreenManager.Get();
        screens.CloseScreen(ScreenType.Scout);
        screens.CloseScreen(ScreenType.UnitSelection);
        screens.OpenScreen(ScreenType.BattlePlayerInfo);
        // The HUD may still be inactive here, so the search has to include inactive objects. The
        // later search in MiniLoad can do without that.
        World.First<UnitHUD>(inactive: true)?.Object.Active = true;
        AudioManager.Instance?.SetGameState(AudioManager.GameState.BATTLE, false);
    }
}
